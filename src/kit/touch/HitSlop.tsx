import type { Insets, StyleProp, ViewStyle } from 'react-native';

/** The toolkit of phones knows the property of this name. */
export const HitSlop = (_: { around?: Insets; style?: StyleProp<ViewStyle> }) => null;
