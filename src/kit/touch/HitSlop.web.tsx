import { type Insets, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface HitSlopProps {
  around?: Insets;
  /** Of the control: a browser measures from inside of its border. */
  style?: StyleProp<ViewStyle>;
}

/** As a child of a control it takes touches for it, also beside it. The browser's toolkit drops the property. */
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
