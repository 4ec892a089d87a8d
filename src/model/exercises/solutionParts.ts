import type { Choice } from '@/model/models/Choice';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseQuestion } from '@/model/models/Question';
import type { Cell } from '@/model/records/chapter';
import { getQuestionCorrectChoiceId } from '../answers/questions';

/** Whether the question has a right choice, a worked solution, or both. */
export const isSolved = (question: ExerciseQuestion) =>
  question.solution.length > 0 || Boolean(getQuestionCorrectChoiceId(question));

/** Where the solution starts on the screen. Takes the very exercise that is drawn: its parts are found by identity. */
export function getFirstVisiblePartOfSolution({ questions }: ExerciseV2): Choice | Cell[] | undefined {
  for (const question of questions) {
    const right =
      question.type === 'MultipleChoice' && question.choices.find(({ id }) => id === question.correctChoiceId);
    if (right) return right;
    if (question.solution.length > 0) return question.solution;
  }
  return undefined;
}

/** The text of the switch that shows an exercise's solutions; null when there is nothing to show. */
export function getSolutionsLabel({ questions }: ExerciseV2): string | null {
  const hasKey = questions.some(getQuestionCorrectChoiceId);
  const hasSolution = questions.some(({ solution }) => solution.length > 0);
  const parts = [hasKey && 'GABARITO', hasSolution && 'RESOLUÇÃO'].filter(Boolean);
  return parts.length > 0 ? `MOSTRAR ${parts.join(' E ')}` : null;
}
