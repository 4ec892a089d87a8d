import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Pressable, Text, TextInput, type TextInputProps, View } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { isAnswerTextEmpty } from '@/model/answers/isAnswered';
import { growingInBrowser } from '../forms/TextInput';
import { useTypedText } from '../typing/useTypedText';
import { AnswerFrame, type AnswerFrameProps } from './AnswerFrame';
import { answerStyles } from './answerStyles';
import type { AnswerProps } from './withAnswerableDrawingAndEssay';

export interface TypedAnswerProps
  extends AnswerFrameProps,
    Pick<
      AnswerProps,
      'place' | 'initialAnswerText' | 'onAnswerTextChange' | 'onAnswerTextChangeFinished' | 'onEditAnswer'
    > {
  placeholder: string;
  onEditingChange: (isEditing: boolean) => void;
  children?: ReactNode;
}

/** An answer that the student writes. Until it is touched it is a plain text: a page may hold many of them. */
export function TypedAnswer({
  place,
  initialAnswerText,
  placeholder,
  onAnswerTextChange,
  onAnswerTextChangeFinished,
  onEditAnswer,
  onEditingChange,
  children,
  ...frame
}: TypedAnswerProps) {
  const { mainColor = BoxColors.MAIN_BLUE, scale = 1 } = frame;
  const typed = useTypedText({
    place,
    storedText: initialAnswerText,
    onStore: onAnswerTextChange,
    onEnd: (text, isChanged) => {
      if (isChanged) onAnswerTextChangeFinished(text);
    },
  });
  const { isEditing } = typed;
  const text = typed.text ?? '';
  const [height, setHeight] = useState(0);

  const tellStart = useEffectEvent(() => {
    onEditAnswer();
    onEditingChange(true);
  });
  const tellEnd = useEffectEvent(() => onEditingChange(false));
  useEffect(() => {
    if (!isEditing) return;
    tellStart();
    return () => tellEnd();
  }, [isEditing]);

  const styles = sheet.get(scale);
  const { text: letters } = answerStyles.get(scale);
  const isSaved = !isEditing && !isAnswerTextEmpty(text);
  const action = isSaved ? actions.edit : actions.save;
  return (
    <View {...typed.area}>
      <AnswerFrame {...frame} onPress={typed.toggle}>
        <View
          style={styles.row}
          onLayout={({ nativeEvent }) => {
            if (!isEditing) setHeight(nativeEvent.layout.height);
          }}
        >
          {!text && !isEditing && (
            <MaterialIcons name="edit" size={20 * scale} color={mainColor} style={styles.pencil} />
          )}
          {isEditing ? (
            <WrittenText
              {...typed.input}
              heightBefore={height}
              placeholder={placeholder}
              style={[letters, styles.input]}
            />
          ) : text ? (
            <Text style={[letters, styles.text]}>{text}</Text>
          ) : (
            <Text accessibilityRole="button" onPress={typed.toggle} style={[letters, styles.text, styles.placeholder]}>
              {placeholder}
            </Text>
          )}
        </View>
        {!isSaved && <View style={[styles.underline, { backgroundColor: mainColor }]} />}
        {!!text && (
          <Pressable accessibilityRole="button" onPress={typed.toggle} style={styles.action}>
            <MaterialCommunityIcons name={action.icon} size={16 * scale} color={mainColor} />
            <Text style={[styles.label, { color: mainColor }]}>{action.label}</Text>
          </Pressable>
        )}
        {children}
      </AnswerFrame>
    </View>
  );
}

const actions = {
  edit: { icon: 'pencil', label: 'EDITAR' },
  save: { icon: 'send', label: 'SALVAR RESPOSTA' },
} as const;

/** As high as the plain text it takes the place of, until something is written. */
function WrittenText({ heightBefore, onChangeText, style, ...input }: TextInputProps & { heightBefore: number }) {
  const [minHeight, setMinHeight] = useState<number | undefined>(heightBefore);
  return (
    <TextInput
      {...input}
      multiline
      accessibilityLabel="Sua resposta"
      placeholderTextColor={colors.NEUTRAL_XDARK}
      underlineColorAndroid={colors.TRANSPARENT}
      style={[style, { minHeight }]}
      onChangeText={(text) => {
        setMinHeight(undefined);
        onChangeText?.(text);
      }}
    />
  );
}

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'flex-start', flexDirection: 'row' },
  pencil: { marginRight: 8, marginTop: 2 },
  text: { flex: 1 },
  placeholder: { color: colors.NEUTRAL_XDARK },
  input: { ...growingInBrowser, flex: 1, padding: 0, textAlignVertical: 'top' },
  underline: { height: 1, marginTop: 4 },
  action: { alignItems: 'center', alignSelf: 'flex-end', flexDirection: 'row', marginTop: 8, minHeight: 32 },
  label: { fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 8 },
});
