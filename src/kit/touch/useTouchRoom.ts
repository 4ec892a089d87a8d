import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** The height of a fingertip. */
export const fingerHeight = 44;

/** How far above and below a control its touches count: what is drawn lower than a finger needs it. */
export function useTouchRoom(isWanted: boolean, onLayout?: (event: LayoutChangeEvent) => void) {
  const [missing, setMissing] = useState(0);
  if (!isWanted) return { onLayout };
  return {
    onLayout(event: LayoutChangeEvent) {
      setMissing(Math.max(0, fingerHeight - event.nativeEvent.layout.height));
      onLayout?.(event);
    },
    hitSlop: missing > 0 ? { top: missing / 2, bottom: missing / 2 } : undefined,
  };
}
