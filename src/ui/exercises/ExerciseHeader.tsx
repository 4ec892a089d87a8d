import { sum } from 'es-toolkit';
import { View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { ReportProblemButton } from '@/kit/buttons/ReportProblemButton';
import { getExerciseKind } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { ExerciseTags } from './ExerciseTags';
import { Numbering } from './Numbering';

export interface ExerciseHeaderProps {
  exercise: ExerciseV2;
  scale: number;
  /** The exercise's place in its list, from 0. Without a place it has no number. */
  index?: number;
  showExerciseNumber?: boolean;
  pointsByQuestionId?: Record<string, number>;
  showReportProblemButton?: boolean;
  onExerciseReportProblemPress?: () => void;
  showTags?: boolean;
  showExclusiveTag?: boolean;
  showIsNewTag?: boolean;
  showNonPracticeExerciseTag?: boolean;
  showPracticeExerciseTag?: boolean;
  showUsedOnHomeworkTag?: boolean;
  /** True in continuing education, where teachers read each other's answers. */
  areAnswersPublic?: boolean;
  belongsToAnotherAuthor?: boolean;
}

/** "Questão 03", what it is worth, and its tags. */
export function ExerciseHeader({
  exercise,
  scale,
  index,
  showExerciseNumber = true,
  pointsByQuestionId,
  showReportProblemButton = false,
  onExerciseReportProblemPress,
  showTags = true,
  showExclusiveTag = true,
  showIsNewTag = true,
  showNonPracticeExerciseTag = false,
  showPracticeExerciseTag = false,
  showUsedOnHomeworkTag = false,
  areAnswersPublic = false,
  belongsToAnotherAuthor = false,
}: ExerciseHeaderProps) {
  const number = Number.isInteger(index) ? `Questão ${padDigits(Number(index) + 1, 2)}` : null;
  if (!number && !showTags) return null;
  const styles = sheet.get(scale);
  const points = pointsByQuestionId && sum(exercise.allQuestionIds.map((id) => pointsByQuestionId[id] ?? 0));
  return (
    <View style={styles.header}>
      <View style={styles.titleRow}>
        {number && showExerciseNumber && (
          <Numbering
            numbering={number}
            points={points}
            color={colors.NEUTRAL_XXDARK}
            scale={scale}
            style={styles.number}
          />
        )}
        {showReportProblemButton && onExerciseReportProblemPress && (
          <View style={styles.report}>
            <ReportProblemButton
              color={colors.BUTTON_BLUE_MEDIUM}
              onPress={onExerciseReportProblemPress}
              testID="report-problem-btn"
            />
          </View>
        )}
      </View>
      {showTags && (
        <ExerciseTags
          areAnswersPublic={areAnswersPublic}
          belongsToAnotherAuthor={belongsToAnotherAuthor}
          exclusive={showExclusiveTag && !areAnswersPublic && exercise.exclusive}
          exerciseKind={getExerciseKind(exercise)}
          isAdaptationOfOriginal={exercise.isAdaptationOfOriginal}
          isAuthorial={exercise.isAuthorial}
          isNew={showIsNewTag && exercise.isNew}
          nonPractice={showNonPracticeExerciseTag}
          origin={exercise.origin}
          practice={showPracticeExerciseTag}
          scale={scale}
          usedOnHomework={showUsedOnHomeworkTag}
          year={exercise.year}
        />
      )}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  header: { paddingBottom: 12, paddingHorizontal: 16 },
  titleRow: { alignItems: 'center', flexDirection: 'row', marginBottom: 4 },
  number: { fontSize: 22, paddingBottom: 0 },
  report: {
    borderColor: colors.BUTTON_BLUE_MEDIUM,
    borderRadius: 100,
    borderWidth: 1,
    marginLeft: 'auto',
    overflow: 'hidden',
  },
});
