import { memo, type ReactNode, useContext, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, View } from 'react-native';
import { requireRecord } from '@/common/invariant';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getFontScale } from '@/data/selectors/fontScale';
import { getMyAnswer } from '@/data/selectors/myAnswer';
import { ExpandedCard } from '@/kit/cards/ExpandedCard';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { getAnswerKind } from '@/model/answers/getAnswerKind';
import { getUserAnswer } from '@/model/answers/isAnswered';
import { getSimpleExerciseQuestionId } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind } from '@/model/records/activity';
import { Platform } from '@/platform/Platform';
import { useAppSelector } from '@/store/hooks';
import { ExerciseRenderer } from '@/ui/exercises/ExerciseRenderer';
import { type StudentActivity, StudentActivityContext } from './StudentActivityContext';

export interface ActivityExerciseCardProps {
  exercise: ExerciseV2;
  /** From 1. */
  number: number;
  /** How the activity wants an open question answered. */
  preferredAnswerKind?: AnswerKind | null;
  /** The addresses of the photos, keyed by question id. */
  failedPhotoUploads?: Record<string, string[]>;
  pointsByQuestionId?: Record<string, number>;
  primaryColor: string;
  renderSolutionRating?: (question: { exerciseId: string; questionId: string; scale: number }) => ReactNode;
}

/** One exercise over the whole page, to be answered until the activity closes. */
export const ActivityExerciseCard = memo(function ActivityExerciseCard({
  exercise,
  number,
  preferredAnswerKind,
  primaryColor,
  ...settings
}: ActivityExerciseCardProps) {
  const activity = requireRecord(useContext(StudentActivityContext), 'studentActivityContext must be defined.');
  const { hasExceededDeadline } = activity;
  const scale = useAppSelector(getFontScale);
  const answerText = useAnswerBesideSolution(exercise, preferredAnswerKind, activity);
  const scrollView = useRef<ScrollViewInstance>(null);
  const isTypedIn = exercise.questions.some(({ type }) => type === 'Essay');
  return (
    <ExpandedCard>
      <KeyboardRoom scrollView={scrollView} style={styles.room}>
        <ScrollView
          ref={scrollView}
          contentContainerStyle={[styles.content, isTypedIn && styles.aboveKeyboard]}
          keyboardShouldPersistTaps="handled"
          removeClippedSubviews={Platform.OS === 'android'}
          showsVerticalScrollIndicator={false}
        >
          <View style={styles.column}>
            <ExerciseRenderer
              {...settings}
              activityId={activity.activityId}
              answerText={answerText}
              canEditAnswer={!hasExceededDeadline}
              canSelectChoice={!hasExceededDeadline}
              exercise={exercise}
              index={number - 1}
              onPhotoPress={activity.activityPhotoHandler(exercise.exerciseId)}
              onQuestionSolutionDisplayToggle={activity.onQuestionSolutionDisplayToggle}
              primaryColor={primaryColor}
              questionIdsDisplayingSolutions={activity.questionIdsDisplayingSolutions}
              scale={scale}
              secondaryColor={primaryColor}
              showAnswerableField
              showCheckSolutionButton={() => hasExceededDeadline && activity.hasAccessToSolutions}
              showExclusiveTag={false}
              showIsNewTag={false}
              student={activity.user}
            />
          </View>
        </ScrollView>
      </KeyboardRoom>
    </ExpandedCard>
  );
});

/** The answer to show beside a solution. None while its student can still write: each letter would redraw the card. */
function useAnswerBesideSolution(
  exercise: ExerciseV2,
  preferredKind: AnswerKind | null | undefined,
  { activityId, hasExceededDeadline }: StudentActivity,
) {
  const questionId = getSimpleExerciseQuestionId(exercise) ?? null;
  return useAppSelector((state) => {
    if (!hasExceededDeadline) return undefined;
    const answer = getMyAnswer(state, { activityId, exerciseId: exercise.exerciseId, questionId });
    const kind = getAnswerKind(answer, preferredKind ?? 'choice', exercise, questionId);
    return getUserAnswer(kind === 'text', answer?.textAnswer) ?? undefined;
  });
}

const styles = styleSheet.create({
  room: { flex: 1 },
  content: { alignItems: 'center', paddingVertical: 30 },
  aboveKeyboard: { ios: { paddingBottom: 30 + layoutConstants.IOS_KEYBOARD_HEIGHT } },
  column: { maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH, width: '100%' },
});
