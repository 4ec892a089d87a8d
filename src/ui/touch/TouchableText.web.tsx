import type { ComponentProps } from 'react';
import { Text, TouchableWithoutFeedback } from 'react-native';
import type { TouchableText as Phone } from './TouchableText.tsx';

/** The browser's text knows no long press. */
export const TouchableText = ({ onPress, onLongPress, ...text }: ComponentProps<typeof Phone>) => (
  <TouchableWithoutFeedback onLongPress={onLongPress} onPress={onPress}>
    <Text {...text} />
  </TouchableWithoutFeedback>
);
