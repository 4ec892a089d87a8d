import { useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** How high and wide it is. */
export const fingertip = 44;

interface Control {
  style: StyleProp<ViewStyle>;
  /** Something else to press lies so close that it would lose touches. */
  hasNeighbours?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
}

/** How far around a control its touches count: what is drawn smaller than a finger needs it. */
export function useTouchRoom({ style, hasNeighbours = false, onLayout }: Control) {
  const [above, setAbove] = useState(0);
  const [beside, setBeside] = useState(0);
  // Lists hold hundreds of controls, and some say how large they are.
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
