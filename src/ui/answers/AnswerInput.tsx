import { useState } from 'react';
import { Pressable, TextInput, type TextInputProps } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { growingInBrowser } from '@/kit/forms/TextInput';

interface AnswerInputProps extends TextInputProps {
  /** Of the plain text that it takes the place of: it stays as high until something is written. */
  heightBefore: number;
}

export function AnswerInput({ heightBefore, onChangeText, style, ...input }: AnswerInputProps) {
  const [minHeight, setMinHeight] = useState<number | undefined>(heightBefore);
  return (
    // Keeps a browser's clicks from the frame, where they end the editing.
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
