import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerFields } from '@/model/records/answer';
import { defaultExerciseIdForAssignment, defaultQuestionIdForAssignment } from './assignmentIds';

/** One student's answers to one activity or chapter. Each list holds one answer per question. */
export type AnswersByExerciseId<Answer = AnswerFields> = Record<string, Answer[]>;

type Maybe<T> = T | null | undefined;

/** An answer that the service has not recorded yet counts as the latest. */
const recordedTime = ({ recordedAt }: Pick<AnswerFields, 'recordedAt'>) => recordedAt?.getTime() ?? Infinity;

export const findMostRecentAnswer = <Answer extends AnswerFields>(answers: Answer[]): Answer | undefined =>
  answers.reduce<Answer | undefined>(
    (latest, answer) => (latest && recordedTime(latest) > recordedTime(answer) ? latest : answer),
    undefined,
  );

/** An answer to the whole exercise counts for each of its questions. */
export function getAnswer<Answer extends AnswerFields>(
  answersByExerciseId: Maybe<AnswersByExerciseId<Answer>>,
  exerciseId: string,
  questionId?: string | null,
): Answer | null {
  const answers = answersByExerciseId?.[exerciseId] ?? [];
  const ofExercise = answers.filter((answer) => !answer.questionId);
  const ofQuestion = questionId ? answers.filter((answer) => answer.questionId === questionId) : [];
  return findMostRecentAnswer([...ofExercise, ...ofQuestion]) ?? null;
}

/** Looks for chosen options alone, even if the student has written a text for the whole exercise later. */
export const getChosenAnswer = <Answer extends AnswerFields>(
  answersByExerciseId: Maybe<AnswersByExerciseId<Answer>>,
  exerciseId: string,
  questionId?: string | null,
): Answer | null => {
  const chosen = (answersByExerciseId?.[exerciseId] ?? []).filter(({ choiceId }) => choiceId);
  return getAnswer({ [exerciseId]: chosen }, exerciseId, questionId);
};

export const getAssignmentAnswer = <Answer extends AnswerFields>(
  answersByExerciseId: Maybe<AnswersByExerciseId<Answer>>,
) => getAnswer(answersByExerciseId, defaultExerciseIdForAssignment, defaultQuestionIdForAssignment);

/** The questions without any answer record; a blank one counts as a record. */
export const getQuestionIdsWithNoAnswers = (
  answersByExerciseId: Maybe<AnswersByExerciseId>,
  exercises: ExerciseV2[],
): string[] =>
  exercises.flatMap((exercise) =>
    exercise.allQuestionIds.filter((questionId) => !getAnswer(answersByExerciseId, exercise.exerciseId, questionId)),
  );

/** Older versions of the app stored answers under question ids that the service refuses. */
export const hasValidQuestionId = ({ questionId }: Pick<AnswerFields, 'questionId'>) =>
  !questionId || /^\w+(-\w+){4}$/.test(questionId);
