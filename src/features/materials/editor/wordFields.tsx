import { useState } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { TextInput } from '@/kit/forms/TextInput';
import { EditorField } from './EditorField';

// Each field holds its own text, so that a new letter redraws only this field.

interface WordFieldProps {
  initialText: string;
  placeholder: string;
  onChange(text: string): void;
}

function useText({ initialText, onChange }: Pick<WordFieldProps, 'initialText' | 'onChange'>) {
  const [text, setText] = useState(initialText);
  const change = (next: string) => {
    setText(next);
    onChange(next);
  };
  return [text, change] as const;
}

const longestTitle = 60;

export function TitleField({ placeholder, ...words }: WordFieldProps) {
  const [text, change] = useText(words);
  return (
    <EditorField icon="message-text-outline" isRequired label="Título">
      <TextInput
        accessibilityLabel="Título"
        maxLength={longestTitle}
        onChange={change}
        placeholder={placeholder}
        value={text}
      />
      <Text style={styles.counter}>{`${text.length}/${longestTitle}`}</Text>
    </EditorField>
  );
}

export function TextField({ label, placeholder, ...words }: WordFieldProps & { label: string }) {
  const [text, change] = useText(words);
  return (
    <EditorField icon="message-text-outline" label={label}>
      <TextInput accessibilityLabel={label} isExpandable onChange={change} placeholder={placeholder} value={text} />
    </EditorField>
  );
}

const styles = styleSheet.create({
  counter: { alignSelf: 'flex-end', color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
});
