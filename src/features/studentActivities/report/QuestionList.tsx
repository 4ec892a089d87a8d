import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import { StyledText } from '../cover/coverParts';

interface QuestionListProps {
  questions: ProcessedQuestionInfo[];
  isActivityGradable: boolean;
  /** Absent where the student may not see the questions. */
  onExercisePress?(exerciseId: string): void;
}

export function QuestionList({ questions, isActivityGradable, onExercisePress }: QuestionListProps) {
  const fontFamily = useSegmentFont();
  const hasLargeLetters = useHasLargeLetters();
  return (
    <View style={styles.box}>
      {questions.map(({ exerciseId, questionId, questionNumberText, grade, gradeText, feedback }, index) => (
        <View key={questionId} style={[styles.row, hasLargeLetters && styles.wrapped, index > 0 && styles.divided]}>
          <StyledText isBold size={16}>
            {questionNumberText}
          </StyledText>
          <Text
            numberOfLines={2}
            style={[styles.grade, hasLargeLetters && styles.wide, grade !== null && styles.graded, { fontFamily }]}
          >
            {isActivityGradable && gradeText}
          </Text>
          {onExercisePress && !!feedback?.comment && (
            <MaterialCommunityIcons
              accessibilityLabel="Com comentário"
              color={colors.NEUTRAL_XDARK}
              name="comment-text-outline"
              size={20}
            />
          )}
          {onExercisePress && (
            <ChipButton
              accessibilityLabel={`Acessar questão ${questionNumberText}`}
              label="Acessar"
              onPress={() => onExercisePress(exerciseId)}
              size="SMALL"
              type="BORDERED"
            />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = styleSheet.create({
  box: { borderColor: colors.NEUTRAL_LIGHT, borderRadius: 8, borderWidth: 1 },
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  divided: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
  grade: { color: colors.NEUTRAL_DARK, flex: 1, fontSize: 14 },
  /** For large letters: the button stands below the texts. */
  wrapped: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  wide: { flexBasis: '70%' },
  graded: { color: colors.NEUTRAL_XXDARK },
});
