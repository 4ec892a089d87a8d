import type { Ref } from 'react';
import { type StyleProp, TextInput, type TextInputInstance, type TextInputProps, type TextStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsEditable } from './ClosedWhileSending';
import { growingInBrowser } from './TextInput';

type ExpandableTextInputProps = Omit<TextInputProps, 'style' | 'multiline' | 'underlineColorAndroid'> & {
  lineHeight: number;
  maxHeight?: number;
  borderBottomColor?: string;
  borderBottomWidth?: number;
  color?: string;
  textStyles?: StyleProp<TextStyle>;
  ref?: Ref<TextInputInstance>;
};

/** Grows with its text, up to `maxHeight`. A longer text scrolls. */
export const ExpandableTextInput = ({
  lineHeight,
  maxHeight,
  borderBottomColor = colors.NEUTRAL_LIGHTEST,
  borderBottomWidth = 1,
  color = colors.NEUTRAL_XXDARK,
  textStyles,
  editable,
  ...input
}: ExpandableTextInputProps) => (
  <TextInput
    {...input}
    editable={useIsEditable(editable)}
    multiline
    underlineColorAndroid={colors.TRANSPARENT}
    style={[
      styles.input,
      textStyles,
      { borderBottomColor, borderBottomWidth, color, lineHeight, maxHeight, minHeight: lineHeight + 4 },
    ]}
  />
);

const styles = styleSheet.create({
  input: { ...growingInBrowser, padding: 2, textAlignVertical: 'top', width: '100%' },
});
