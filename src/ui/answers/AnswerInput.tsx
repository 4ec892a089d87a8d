import { useState } from 'react';
import { Pressable, TextInput, type TextInputProps } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { growingInBrowser } from '@/kit/forms/TextInput';

interface AnswerInputProps extends TextInputProps {
  /** The height of the plain text that was here before: the input stays as high until something is written. */
  heightBefore: number;
}

export function AnswerInput({ heightBefore, onChangeText, style, ...input }: AnswerInputProps) {
  const [minHeight, setMinHeight] = useState<number | undefined>(heightBefore);
  return (
    // Without this `Pressable`, browsers would pass a click in the input on to the frame: that ends the editing.
    <Pressable accessible={false} focusable={false} style={styles.place}>
      <TextInput
        {...input}
        multiline
        accessibilityLabel="Sua resposta"
        placeholderTextColor={colors.NEUTRAL_XDARK}
        underlineColorAndroid={colors.TRANSPARENT}
        style={[style, styles.input, { minHeight }]}
        onChangeText={(text) => {
          setMinHeight(undefined);
          onChangeText?.(text);
        }}
      />
    </Pressable>
  );
}

const styles = styleSheet.create({
  place: { flex: 1 },
  input: { ...growingInBrowser, padding: 0, textAlignVertical: 'top' },
});
