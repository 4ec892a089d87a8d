import { padDigits } from '@/common/stringUtils';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseQuestion } from '@/model/models/Question';
import type { QuestionType } from '@/model/records/exercise';

/** No "O": it reads as a zero. A choice after the fifteenth has no letter. */
const choiceLetters = 'ABCDEFGHIJKLMNP';

export const getQuestionKind = (question: ExerciseQuestion): QuestionType => question.type;

export function getExerciseKind({ questions }: { questions: readonly { type: QuestionType }[] }): QuestionType {
  const [first, ...others] = questions;
  if (first && others.length === 0) return first.type;
  if (questions.every(({ type }) => type === 'MultipleChoice')) return 'MultipleChoice';
  return questions.every(({ type }) => type === 'Drawing') ? 'Drawing' : 'Essay';
}

/** Only essays take a teacher's grade and comment. */
export const isFeedbackable = (question: ExerciseQuestion) => question.type === 'Essay';

export const countFeedbackableQuestions = (exercise: ExerciseV2) => exercise.questions.filter(isFeedbackable).length;

export const getSimpleExerciseQuestionId = (exercise: ExerciseV2) => exercise.questions[0]?.questionId;

export const getQuestionCorrectChoiceId = (question: ExerciseQuestion) =>
  question.type === 'MultipleChoice' ? question.correctChoiceId : null;

/** The letter of each choice, keyed by the choice's id. */
export const getQuestionChoiceNameById = (question: ExerciseQuestion): Record<string, string> | null =>
  question.type === 'MultipleChoice'
    ? Object.fromEntries(question.choices.map(({ id }, index) => [id, choiceLetters.charAt(index)]))
    : null;

/** The first question, if all questions are multiple choice: its choices count for the whole exercise. */
const getChoiceQuestion = (exercise: ExerciseV2) =>
  getExerciseKind(exercise) === 'MultipleChoice' ? exercise.questions[0] : undefined;

export function getCorrectChoiceId(exercise: ExerciseV2) {
  const question = getChoiceQuestion(exercise);
  return question ? getQuestionCorrectChoiceId(question) : null;
}

export function getChoiceNameById(exercise: ExerciseV2) {
  const question = getChoiceQuestion(exercise);
  return question ? getQuestionChoiceNameById(question) : null;
}

export type AnswerCorrectness = 'essay' | 'correctChoice' | 'wrongChoice';

/** Null while the correct choice is not known: the solutions are fetched apart from the exercise. */
export function getAnswerCorrectness(exercise: ExerciseV2, choiceId?: string | null): AnswerCorrectness | null {
  if (getExerciseKind(exercise) === 'Essay') return 'essay';
  const correctChoiceId = getCorrectChoiceId(exercise);
  if (!correctChoiceId) return null;
  return choiceId === correctChoiceId ? 'correctChoice' : 'wrongChoice';
}

export const getChoiceLetter = (index: number) => String.fromCharCode(65 + index);

export const getQuestionCharIndex = (index: number) => `${String.fromCharCode(97 + index)})`;

/** "01", or "01.b)" in an exercise of several questions. Both indexes start at 0. */
export function getQuestionNumber(exerciseIndex: number, questionIndex: number, hasSeveralQuestions: boolean) {
  const exerciseNumber = padDigits(exerciseIndex + 1, 2);
  return hasSeveralQuestions ? `${exerciseNumber}.${getQuestionCharIndex(questionIndex)}` : exerciseNumber;
}
