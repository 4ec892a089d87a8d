import { useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** The height of a fingertip. */
export const fingerHeight = 44;

interface Control {
  style: StyleProp<ViewStyle>;
  /** Something else to press lies so close above or below that it would lose touches. */
  hasNeighbours?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
}

/** How far above and below a control its touches count: what is drawn lower than a finger needs it. */
export function useTouchRoom({ style, hasNeighbours = false, onLayout }: Control) {
  const [missing, setMissing] = useState(0);
  // Lists hold hundreds of controls, and most of them say how high they are.
  if (hasNeighbours || isHigh(style)) return { onLayout };
  return {
    onLayout(event: LayoutChangeEvent) {
      setMissing(Math.max(0, fingerHeight - event.nativeEvent.layout.height));
      onLayout?.(event);
    },
    hitSlop: missing > 0 ? { top: missing / 2, bottom: missing / 2 } : undefined,
  };
}

function isHigh(style: StyleProp<ViewStyle>) {
  const { height, minHeight = height } = StyleSheet.flatten(style) ?? {};
  return typeof minHeight === 'number' && minHeight >= fingerHeight;
}
