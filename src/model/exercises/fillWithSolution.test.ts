import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { Question } from '@/model/models/Question';
import type { ExerciseSolution } from '@/model/records/exercise';
import { fillWithSolution } from './fillWithSolution';

const cell = (id: string) => ({ id, type: 'DividerCell' });
const choice = { questionId: 'choice', type: 'MultipleChoice', choices: [{ id: 'a' }, { id: 'b' }] };
const essay = { questionId: 'essay', type: 'Essay' };
const exercise = ExerciseV2.load({ exerciseId: 'one', questions: [choice, essay] });
const solve = (...questions: object[]): ExerciseSolution => ({ id: 'one', questions: questions.map(Question.load) });
const solution = solve(
  { ...choice, correctChoiceId: 'b', solution: [cell('why b')] },
  { ...essay, solution: [cell('because')] },
);

it('fills a copy, the same one each time, and leaves the exercise as it was', () => {
  const filled = fillWithSolution(exercise, solution);
  expect(filled.questions).toMatchObject([
    { correctChoiceId: 'b', solution: [{ id: 'why b' }], choices: [{ id: 'a' }, { id: 'b' }] },
    { solution: [{ id: 'because' }] },
  ]);
  expect(fillWithSolution(exercise, solution)).toBe(filled);
  expect(exercise.questions).toMatchObject([{ correctChoiceId: null, solution: [] }, { solution: [] }]);
});

it('keeps what the exercise has, and the exercise itself when there is nothing to fill in', () => {
  const own = ExerciseV2.load({
    exerciseId: 'one',
    questions: [
      { ...choice, correctChoiceId: 'a' },
      { ...essay, solution: [cell('own')] },
    ],
  });
  expect(fillWithSolution(own, solution).questions).toMatchObject([
    { correctChoiceId: 'a', solution: [{ id: 'why b' }] },
    { solution: [{ id: 'own' }] },
  ]);
  for (const known of [
    undefined,
    solve(choice, essay),
    solve({ ...essay, questionId: 'other', solution: [cell('x')] }),
  ]) {
    expect(fillWithSolution(exercise, known)).toBe(exercise);
  }
});
