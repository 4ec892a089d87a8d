import { type Insets, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface HitSlopProps {
  around?: Insets;
  /** Of the control. Only its border counts here: a browser places children from the inner edge of the border. */
  style?: StyleProp<ViewStyle>;
}

/** A child of a control that takes the touches beside the control: in browsers `hitSlop` has no effect. */
export function HitSlop({ around, style }: HitSlopProps) {
  if (!around) return null;
  const { borderWidth = 0 } = StyleSheet.flatten(style) ?? {};
  return (
    <View
      style={{
        position: 'absolute',
        left: -(around.left ?? 0) - borderWidth,
        right: -(around.right ?? 0) - borderWidth,
        top: -(around.top ?? 0) - borderWidth,
        bottom: -(around.bottom ?? 0) - borderWidth,
      }}
    />
  );
}
