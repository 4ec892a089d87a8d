import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AnswerFields } from '@/model/records/answer';
import { type AnswersByExerciseId, getAnswer } from './getAnswer';
import { isAnswered } from './isAnswered';

type Answers = AnswersByExerciseId<ActivityAnswer>;
type MaybeAnswers = Answers | null | undefined;

/** Whether the student has answered, or has taken an answer back. Blanks that the app makes do not count. */
const isGiven = (answer: ActivityAnswer | null) => isAnswered(answer) || Boolean(answer?.localMark);

/** Whether a new answer is a blank in place of something given. */
export const takesAnswerBack = (
  givenAnswers: MaybeAnswers,
  answer: Pick<AnswerFields, 'exerciseId'> & Partial<AnswerFields>,
) => !isAnswered(answer) && isGiven(getAnswer(givenAnswers, answer.exerciseId, answer.questionId));

/** Whether the answer still has to reach the service. Until then, no answer from there may simply replace it. */
export const isWaiting = (answer: ActivityAnswer) => answer.needsSync && isGiven(answer);

/** A given answer that still has to be sent, or is not final: the end of an exam hands it in. */
export const isUnfinished = (answer: ActivityAnswer) => isWaiting(answer) || (isAnswered(answer) && !answer.isFinal);

/** The student's answers to an activity that has not ended: those given on this device replace the school's. */
export function layLocalAnswersOver(storedAnswers: MaybeAnswers, localAnswers: MaybeAnswers): Answers {
  const covered = Object.entries(localAnswers ?? {}).map(([exerciseId, answers]) => {
    const given = answers.filter(({ questionId }) => isGiven(getAnswer(localAnswers, exerciseId, questionId)));
    const coveredIds = new Set(given.map(({ questionId }) => questionId));
    const stored = (storedAnswers?.[exerciseId] ?? []).filter(({ questionId }) => !coveredIds.has(questionId));
    const known = [...given, ...stored];
    // The service wants an answer for each exercise, if only the blank made on opening.
    return [exerciseId, known.length > 0 ? known : answers];
  });
  return { ...storedAnswers, ...Object.fromEntries(covered) };
}
