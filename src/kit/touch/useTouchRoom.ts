import { useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Its height and width, in points. */
export const fingertip = 44;

interface Control {
  style: StyleProp<ViewStyle>;
  /** Something else to press lies so close that it would lose touches to this control. */
  hasNeighbours?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
}

/** Has a small control also take the touches just beside it: a finger would often miss the control itself. */
export function useTouchRoom({ style, hasNeighbours = false, onLayout }: Control) {
  const [above, setAbove] = useState(0);
  const [beside, setBeside] = useState(0);
  // Controls that need no more room are not measured: lists hold hundreds of them.
  if (hasNeighbours || isLarge(style)) return { onLayout };
  return {
    onLayout(event: LayoutChangeEvent) {
      const { height, width } = event.nativeEvent.layout;
      setAbove(getRoom(height));
      setBeside(getRoom(width));
      onLayout?.(event);
    },
    hitSlop: above || beside ? { top: above, bottom: above, left: beside, right: beside } : undefined,
  };
}

const getRoom = (size: number) => Math.max(0, fingertip - size) / 2;

function isLarge(style: StyleProp<ViewStyle>) {
  const { height, minHeight = height, width, minWidth = width } = StyleSheet.flatten(style) ?? {};
  return [minHeight, minWidth].every((size) => typeof size === 'number' && size >= fingertip);
}
