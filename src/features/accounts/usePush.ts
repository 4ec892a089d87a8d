import { useRef } from 'react';
import type { Route, ScreenNavigator } from '@/ui/navigation';

const coveredAfterMs = 300;

/** Opens the next screen. A second tap, before that covers this one, opens nothing more. */
export function usePush(navigator: ScreenNavigator) {
  const lastPush = useRef(Number.NEGATIVE_INFINITY);
  return (route: Route) => {
    const now = performance.now();
    if (now - lastPush.current < coveredAfterMs) return;
    lastPush.current = now;
    navigator.push(route);
  };
}
