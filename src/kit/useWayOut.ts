import { useRef } from 'react';
import { useBackButton } from './useBackButton';

/** In ms. Presses that come so soon after the first are dropped. */
const timeToLeave = 1000;

/** Leaves a screen once, by a button, a gesture or Android's back button: a second press would close another screen. */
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
