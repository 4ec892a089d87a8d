import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { type AnswersByExerciseId, getAnswer, getChosenAnswer } from './getAnswer';
import { isAnswered } from './isAnswered';
import type { AnswerCorrectness } from './questions';

interface PracticeState {
  /** What was typed for the whole exercise. */
  text: string | null;
  choiceIdByQuestionId: Record<string, string>;
  /** Every question has its choice, and where something is to be written, it is. */
  isAnswered: boolean;
  isConfirmed: boolean;
  /** What a confirmed exercise tells the reader. Null before, and while it can't be judged. */
  correctness: AnswerCorrectness | null;
}

/**
 * How far the reader is with an exercise of a chapter. The exercise comes filled with its solution, the typed text is
 * kept without a question and each choice under its own.
 */
export function getPracticeState(
  { exerciseId, questions }: Pick<ExerciseV2, 'exerciseId' | 'questions'>,
  answersByExerciseId?: AnswersByExerciseId | null,
): PracticeState {
  const answers = answersByExerciseId?.[exerciseId] ?? [];
  const written = getAnswer(answersByExerciseId, exerciseId);
  const choices = questions
    .filter((question) => question.type === 'MultipleChoice')
    .map(({ questionId, correctChoiceId, choices }) => {
      const chosenId = getChosenAnswer(answersByExerciseId, exerciseId, questionId)?.choiceId;
      return { questionId, correctChoiceId, choiceId: choices.find(({ id }) => id === chosenId)?.id };
    });
  /** An update of the chapter has changed the question, or its choices. */
  const isChoiceGone =
    choices.some(({ choiceId }) => !choiceId) &&
    answers.some((answer) => answer.choiceId && !choices.some(({ choiceId }) => choiceId === answer.choiceId));
  const isOpen = choices.length === 0 || choices.length < questions.length;
  // Earlier versions confirmed only one answer of an exercise.
  const isConfirmed = answers.some(({ isFinal }) => isFinal);

  const judge = () => {
    if (isOpen) return 'essay';
    if (isChoiceGone || choices.some(({ correctChoiceId }) => !correctChoiceId)) return null;
    return choices.every(({ choiceId, correctChoiceId }) => choiceId === correctChoiceId)
      ? 'correctChoice'
      : 'wrongChoice';
  };
  return {
    text: written?.textAnswer ?? null,
    choiceIdByQuestionId: Object.fromEntries(
      choices.flatMap(({ questionId, choiceId }) => (choiceId ? [[questionId, choiceId]] : [])),
    ),
    isAnswered: choices.every(({ choiceId }) => choiceId) && (!isOpen || isAnswered(written)),
    isConfirmed,
    correctness: isConfirmed ? judge() : null,
  };
}
