/*
 * The bordered input for the answer's text. The text is held by the parent: it comes in as `text`
 * and each edit goes out through `onChange`, so the only state here is whether the input has the
 * focus.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ExpandableTextInput } from '@/kit/forms/ExpandableTextInput';
import { useLineInView } from '@/kit/typing/useLineInView';

interface PublicAnswerFieldProps {
  text: string;
  /**
   * Undefined until the form has measured its page.
   */
  maxHeight?: number;
  onChange(text: string): void;
}

export function PublicAnswerField({ text, maxHeight, onChange }: PublicAnswerFieldProps) {
  const [isFocused, setFocused] = useState(false);
  // The hook is told of the focus; `area` belongs on the box around the input, and `touch` runs as
  // a press begins.
  const { area, touch } = useLineInView(isFocused);
  return (
    <View {...area} style={styles.field}>
      <ExpandableTextInput
        accessibilityLabel="Sua resposta"
        autoCorrect={false}
        lineHeight={26}
        maxHeight={maxHeight}
        onBlur={() => setFocused(false)}
        onChangeText={onChange}
        onFocus={() => setFocused(true)}
        onPressIn={touch}
        returnKeyType="default"
        textStyles={styles.answer}
        value={text}
      />
    </View>
  );
}

const styles = styleSheet.create({
  field: { borderColor: colors.NEUTRAL_MEDIUM, borderRadius: 8, borderWidth: 1, padding: 8 },
  answer: { fontFamily: 'Lato-Regular', fontSize: 16 },
});
