import { cheatProofTrim } from '@/common/stringUtils';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerFields } from '@/model/records/answer';
import { type AnswersByExerciseId, getAnswer } from './getAnswer';

type MaybeAnswer = Partial<AnswerFields> | null | undefined;
type MaybeAnswers = AnswersByExerciseId | null | undefined;

export const isAnswerTextEmpty = (text: string) => cheatProofTrim(text) === '';

export const hasValidTextAnswer = (answer: MaybeAnswer) => !isAnswerTextEmpty(answer?.textAnswer ?? '');

export const countAnswerPhotos = (answer: MaybeAnswer) => answer?.photoURIs?.length ?? 0;

export const hasUploadedPhoto = (answer: MaybeAnswer) => countAnswerPhotos(answer) > 0;

export const hasAttachments = (answer: MaybeAnswer) => Boolean(answer?.attachments?.length);

export const isAnswered = (answer: MaybeAnswer) =>
  Boolean(answer?.choiceId) || hasValidTextAnswer(answer) || hasUploadedPhoto(answer) || hasAttachments(answer);

export const isQuestionAnswered = (answers: MaybeAnswers, exerciseId: string, questionId?: string | null) =>
  isAnswered(getAnswer(answers, exerciseId, questionId));

/** Drawings may be missing: the app has no place to draw in, so nobody could hand in otherwise. */
export const isExerciseAnswered = (answers: MaybeAnswers, { allQuestionIds, exerciseId, questions }: ExerciseV2) => {
  const drawings = questions.filter(({ type }) => type === 'Drawing').map(({ questionId }) => questionId);
  return allQuestionIds.every((id) => drawings.includes(id) || isQuestionAnswered(answers, exerciseId, id));
};

/** Exercises named in `rejectedIds`, such as those whose photos are gone from the device, count as unanswered. */
export const getUnansweredExercises = (answers: MaybeAnswers, exercises: ExerciseV2[], rejectedIds: string[] = []) =>
  exercises.filter((exercise) => rejectedIds.includes(exercise.exerciseId) || !isExerciseAnswered(answers, exercise));

type ExerciseAnswerStatus = 'answered' | 'not-answered';

export function getExerciseAnswersStatuses(
  answers: MaybeAnswers,
  exercises: ExerciseV2[],
  rejectedIds?: string[],
): Record<string, ExerciseAnswerStatus> {
  const unanswered = new Set(getUnansweredExercises(answers, exercises, rejectedIds));
  return Object.fromEntries(
    exercises.map((exercise) => [exercise.id, unanswered.has(exercise) ? 'not-answered' : 'answered']),
  );
}

/** What to show of a typed answer; null when the answer was given in another form. */
export const getUserAnswer = (isText: boolean, text?: string | null) =>
  isText ? text?.trim() || 'Você não respondeu essa questão aqui.' : null;
