import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { type AnswersByExerciseId, getAnswer, getChosenAnswer } from './getAnswer';
import { isAnswered } from './isAnswered';
import type { AnswerCorrectness } from './questions';

interface PracticeState {
  /** What was typed for the whole exercise. */
  text: string | null;
  choiceIdByQuestionId: Record<string, string>;
  /** Every question has its choice, and a text is there if the exercise asks for one. */
  isAnswered: boolean;
  isConfirmed: boolean;
  /**
   * Whether the confirmed choices are right, or "essay" where the exercise asks for a text. Null before the reader has
   * confirmed, and where the app can't tell.
   */
  correctness: AnswerCorrectness | null;
}

/**
 * How far the reader is with an exercise of a chapter. Takes the exercise filled with its solution. A typed text is
 * stored without a question id, each choice with that of its question.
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
  /** Whether an update of the chapter has taken away a choice that the reader had made. */
  const isChoiceGone =
    choices.some(({ choiceId }) => !choiceId) &&
    answers.some((answer) => answer.choiceId && !choices.some(({ choiceId }) => choiceId === answer.choiceId));
  const isOpen = choices.length === 0 || choices.length < questions.length;
  // One final answer is enough: earlier versions of the app confirmed only one answer of an exercise.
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
