import type { Insets, StyleProp, ViewStyle } from 'react-native';

/** Needed in browsers alone, to take touches beside a control. On phones the control's own `hitSlop` does that. */
export const HitSlop = (_: { around?: Insets; style?: StyleProp<ViewStyle> }) => null;
