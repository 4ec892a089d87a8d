/*
 * Draws the strip above a question card: a check row that ticks the question for the homework and,
 * if an answer kind is set, a button with that kind's icon and label. It keeps no state. Both
 * presses go out through callbacks, and the strip changes when its parent passes a new
 * `isSelected` or `answerKind`.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { MiniHeader } from '@/kit/cards/boxHeaders';
import { CheckRow } from '@/kit/forms/CheckRow';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AnswerKind } from '@/model/records/activity';
import { answerKinds } from './answerKinds';

interface CheckableMiniHeaderProps {
  /** Set only for an essay question, once its kind of answer is chosen. */
  answerKind?: AnswerKind | null;
  /**
   * Separate from `answerKind`, because a question can be in the homework while its answer kind is
   * null.
   */
  isSelected: boolean;
  primaryColor: string;
  /**
   * Gets the state that is wanted, not the present one: a press on a ticked question passes false.
   */
  onUseExerciseCheck(isSelected: boolean): void;
  onDisplayAnswerKindModal(): void;
}

/** Stands above a question: whether the homework has it, and how students answer it. */
export function CheckableMiniHeader({ answerKind, isSelected, primaryColor, ...on }: CheckableMiniHeaderProps) {
  // Whatever isn't 'text' takes the photo look, so a stored 'google_drive_file' reads FOTO instead
  // of failing the lookup. Null and undefined land there too, but then the button below isn't
  // drawn.
  const { icon, label } = answerKinds[answerKind === 'text' ? 'text' : 'photo'];
  return (
    <MiniHeader containerStyle={styles.strip}>
      <View style={styles.column}>
        <View style={styles.use}>
          <CheckRow
            color={primaryColor}
            isChecked={isSelected}
            name="USAR QUESTÃO"
            onPress={() => on.onUseExerciseCheck(!isSelected)}
            testID="usar-questao-checkbox"
          />
        </View>
        {answerKind && (
          <NativeTouchable
            accessibilityLabel={`Resposta: ${label}`}
            onPress={on.onDisplayAnswerKindModal}
            testID="change-answer-type"
          >
            <View style={styles.kind}>
              <MaterialIcons color={colors.NEUTRAL_XDARK} name={icon} size={20} />
              <Text style={styles.label}>{label}</Text>
            </View>
          </NativeTouchable>
        )}
      </View>
    </MiniHeader>
  );
}

const styles = styleSheet.create({
  strip: { justifyContent: 'center' },
  column: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH,
    paddingHorizontal: 16,
  },
  use: { flexBasis: 180, flexGrow: 1 },
  kind: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 44 },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
});
