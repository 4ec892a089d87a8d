import { useRef } from 'react';
import { useBackButton } from './useBackButton';

/** In ms. */
const timeToLeave = 1000;

/** Leaves a screen by its buttons, a gesture or Android's back button. A second press meets the screen below. */
export function useWayOut(leave: () => void) {
  const leftAt = useRef(Number.NEGATIVE_INFINITY);
  const leaveOnce = () => {
    if (performance.now() - leftAt.current < timeToLeave) return;
    leftAt.current = performance.now();
    leave();
  };
  useBackButton(() => {
    leaveOnce();
    return true;
  });
  return leaveOnce;
}
