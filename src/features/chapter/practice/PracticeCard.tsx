import { type ComponentProps, memo } from 'react';
import { areListsShallowEqual } from '@/common/utils';
import { getSolutionState } from '@/data/selectors/chapterSolutions';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import type { ExerciseAnswerability } from '@/model/answers/chapterAnswerHelpers';
import { getPracticeState } from '@/model/answers/getPracticeState';
import { getExerciseKind } from '@/model/answers/questions';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { ExerciseCard } from '@/ui/exercises/ExerciseCard';
import { useFilledExercise } from '@/ui/exercises/useFilledExercise';
import { ExercisePublicAnswersContainer } from '../publicAnswers/ExercisePublicAnswersContainer';

type PassedOn = Omit<
  ComponentProps<typeof ExerciseCard>,
  | 'answerBlockerType'
  | 'answerText'
  | 'areAnswersPublic'
  | 'canAnswer'
  | 'exerciseKind'
  | 'isResultAwaited'
  | 'onAddPublicAnswerPress'
  | 'selectedChoiceId'
>;

interface PracticeCardProps extends PassedOn {
  chapter: Chapter;
  exercise: ExerciseV2;
  answerability?: ExerciseAnswerability;
  /** Whether the question was just finished: its result stays in sight, and no lock hides the answer yet. */
  isOpen: boolean;
  shouldShowSolutions: boolean;
  onAddPublicAnswerPress(exerciseId: string): void;
}

const none: never[] = [];

/** One question of a chapter. Answers to the others don't redraw it. */
export const PracticeCard = memo(function PracticeCard(props: PracticeCardProps) {
  const { chapter, answerability, isOpen, onAddPublicAnswerPress, shouldShowSolutions, syllabusId, ...card } = props;
  const { id: exerciseId } = props.exercise;
  const place = { chapterId: chapter.id, syllabusId, collectionId: chapter.collectionId };
  const exercise = useFilledExercise(props.exercise, place);
  const answers = useAppSelector(
    (state) => chapterAnswersByExerciseIdSelector(state, chapter.id)[exerciseId] ?? none,
    areListsShallowEqual,
  );
  const practice = getPracticeState(exercise, { [exerciseId]: answers });
  const isJudged = !practice.isConfirmed || practice.correctness !== null;
  const isResultAwaited = useAppSelector(
    (state) =>
      !isJudged &&
      exercise.questions.some((question) => getSolutionState(state, question, exercise, place) === 'awaited'),
  );
  const [firstChoiceId] = Object.values(practice.choiceIdByQuestionId);

  const canAnswer = answerability?.canAnswer ?? false;
  const isPublic = answerability?.canAnswer === true && answerability.answerVisibility === 'public';
  const isPrivate = canAnswer && !isPublic;
  const isFinished = practice.isConfirmed || shouldShowSolutions;
  const isLocked = isPrivate && isFinished && !isOpen;
  return (
    <ExerciseCard
      {...card}
      // Without its solution a choice can't be judged: then the lock says neither right nor wrong.
      answerBlockerType={isLocked ? (practice.correctness ?? 'essay') : undefined}
      answerText={practice.text}
      areAnswersPublic={isPublic}
      canAnswer={canAnswer}
      chapterId={chapter.id}
      exerciseKind={getExerciseKind(exercise)}
      isResultAwaited={isResultAwaited}
      PublicAnswers={ExercisePublicAnswersContainer}
      onAddPublicAnswerPress={() => onAddPublicAnswerPress(exerciseId)}
      selectedChoiceId={practice.isAnswered ? firstChoiceId : null}
      shouldShowSolutions={shouldShowSolutions}
      showExerciseNumber={false}
      showFooter={canAnswer && (isPublic ? !practice.isConfirmed : !isLocked && !shouldShowSolutions)}
      showTryAgain={isPrivate && isFinished}
      syllabusId={syllabusId}
    />
  );
});
