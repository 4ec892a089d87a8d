import { StyleSheet, Text, View } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AnswerCorrectness } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { ExerciseCardPreview } from '@/ui/exercises/ExerciseCardPreview';

interface ExerciseMiniatureProps {
  exercise: ExerciseV2;
  /** From 0. */
  index: number;
  correctness?: AnswerCorrectness;
  /** Whether teachers answer this exercise, and read each other's answers. */
  areAnswersPublic: boolean;
  answerCount?: number;
  primaryColor: string;
  showIsNewTag: boolean;
  onPress(exerciseId: string): void;
}

const tags: Record<AnswerCorrectness, { text: string; color: string }> = {
  essay: { text: 'VOCÊ JÁ RESPONDEU', color: colors.BLUE },
  correctChoice: { text: 'VOCÊ ACERTOU', color: colors.GREEN },
  wrongChoice: { text: 'VOCÊ ERROU', color: colors.STRONG_RED },
};

const { EXTRAINFO_HEIGHT, HEIGHT } = layoutConstants.PREVIEW_CARD;

/** A small preview of an exercise, with how it was answered. All of it is one button. */
export function ExerciseMiniature(props: ExerciseMiniatureProps) {
  const { exercise, index, correctness, areAnswersPublic, answerCount = 0, onPress } = props;
  const tag = correctness && tags[correctness];
  return (
    <NativeTouchable onPress={() => onPress(exercise.id)} testID={`exercise-card-${index}`} useForeground>
      <View>
        <ExerciseCardPreview
          areAnswersPublic={areAnswersPublic}
          exercise={exercise}
          primaryColor={props.primaryColor}
          scale={0.65}
          showIsNewTag={props.showIsNewTag}
          style={styles.drawing}
        />
        <View style={styles.footer}>
          <Text style={styles.number}>{`Questão ${padDigits(index + 1, 2)}`}</Text>
          {tag && (
            <Chip backgroundColor={tag.color} height={20} testID="exercise-tag" width={116}>
              <Text maxFontSizeMultiplier={1.2} style={styles.tag}>
                {tag.text}
              </Text>
            </Chip>
          )}
          {areAnswersPublic && answerCount > 0 && (
            <Text style={styles.answers}>
              <Text style={styles.number}>{answerCount}</Text> {pluralize(answerCount, 'resposta')}
            </Text>
          )}
        </View>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  drawing: { height: HEIGHT - 8, marginTop: 8, overflow: 'hidden' },
  footer: {
    alignItems: 'center',
    borderTopColor: colors.NEUTRAL_XLIGHT,
    borderTopWidth: StyleSheet.hairlineWidth,
    columnGap: 8,
    flexDirection: 'row',
    height: EXTRAINFO_HEIGHT,
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  number: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  tag: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 9 },
  answers: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
