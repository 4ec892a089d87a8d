import type { Ref } from 'react';
import { Text, type TextProps } from 'react-native';

/** A text that is pressed as a whole: one native view in all, which screen readers don't take for a link. */
export const TouchableText = (props: TextProps & { ref?: Ref<Text> }) => (
  <Text accessibilityRole="text" suppressHighlighting {...props} />
);
