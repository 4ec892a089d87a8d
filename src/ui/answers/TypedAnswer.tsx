import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { useTypedText } from '@/kit/typing/useTypedText';
import { isAnswerTextEmpty } from '@/model/answers/isAnswered';
import { AnswerFrame, type AnswerFrameProps } from './AnswerFrame';
import { AnswerInput } from './AnswerInput';
import { answerStyles } from './answerStyles';
import type { AnswerProps } from './withAnswerableDrawingAndEssay';

interface TypedAnswerProps
  extends AnswerFrameProps,
    Pick<
      AnswerProps,
      'place' | 'initialAnswerText' | 'onAnswerTextChange' | 'onAnswerTextChangeFinished' | 'onEditAnswer'
    > {
  placeholder: string;
  onEditingChange: (isEditing: boolean) => void;
  children?: ReactNode;
}

/** An answer that the student writes. It has an input only while it is edited, and is a plain text otherwise. */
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
  // Whether this editing has stored any text. If so, `onAnswerTextChangeFinished` is called at its end, even if the
  // student has changed the text back: what was stored still has to be sent.
  const isStored = useRef(false);
  const typed = useTypedText({
    place,
    storedText: initialAnswerText,
    onStore(text) {
      isStored.current = true;
      onAnswerTextChange(text);
    },
    onEnd(text) {
      if (isStored.current) onAnswerTextChangeFinished(text);
      isStored.current = false;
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
            <AnswerInput {...typed.input} heightBefore={height} placeholder={placeholder} style={letters} />
          ) : text ? (
            <Text style={[letters, styles.text]}>{text}</Text>
          ) : (
            // A `Text` with `onPress` can't be pressed by a keyboard or a switch on Android.
            <StyledTouchable onPress={typed.toggle} style={styles.text}>
              <Text style={[letters, styles.placeholder]}>{placeholder}</Text>
            </StyledTouchable>
          )}
        </View>
        {!isSaved && <View style={[styles.underline, { backgroundColor: mainColor }]} />}
        {!!text && (
          <StyledTouchable onPress={typed.toggle} style={styles.action}>
            <MaterialCommunityIcons name={action.icon} size={16 * scale} color={mainColor} />
            <Text style={[styles.label, { color: mainColor }]}>{action.label}</Text>
          </StyledTouchable>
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

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'flex-start', flexDirection: 'row' },
  pencil: { marginRight: 8, marginTop: 2 },
  text: { flex: 1 },
  placeholder: { color: colors.NEUTRAL_XDARK },
  underline: { height: 1, marginTop: 4 },
  action: { alignItems: 'center', alignSelf: 'flex-end', flexDirection: 'row', marginTop: 8, minHeight: 32 },
  label: { fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 8 },
});
