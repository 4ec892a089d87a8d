import { createContext, useContext, useEffect, useRef } from 'react';
import { onPressed } from '@/platform/backButton';
import type { Stop } from '@/platform/listeners';

/** Tells whether the screen around lies on top. */
export const OnTopContext = createContext<() => boolean>(() => true);

/** A screen's own answer to Android's back button, asked only while it lies on top. `false` leaves the screen. */
export function useBackButton(answer: () => boolean) {
  const isOnTop = useContext(OnTopContext);
  const latest = useRef(answer);
  useEffect(() => {
    latest.current = answer;
  });
  useEffect(() => {
    let stop: Stop | undefined;
    let isGone = false;
    // The newest is asked first, and the navigator listens only once its first screens are drawn.
    queueMicrotask(() => {
      if (!isGone) stop = onPressed(() => isOnTop() && latest.current());
    });
    return () => {
      isGone = true;
      stop?.();
    };
  }, [isOnTop]);
}
