import type { Exercise } from '../wire/chapters';
import { versionOf } from './ids';

/** Where an exercise lies as a bundle of its own, apart from its chapter. A device keeps it until `etag` changes. */
export const exerciseBundle = (exercise: Exercise, solved: boolean) => {
  const etag = versionOf(JSON.stringify(exercise));
  const folder = `school://cdn/${solved ? 'exercise_solutions' : 'exercises'}/${exercise.exercise_id}/${etag}`;
  const address = `${folder}/exercise.json`;
  return { etag, uris: { '1.0': address, '2.0': address, '3.0': address } };
};

/** The exercise as students get it while they may not see solutions. */
export const withoutSolutions = (exercise: Exercise): Exercise => ({
  ...exercise,
  questions: exercise.questions.map(({ correct_choice_id, ...question }) => ({ ...question, solution: [] })),
});

/** The files that a record shows, by their place in its bundle. */
export const filesOf = (record: unknown): string[] => [
  ...new Set([...JSON.stringify(record).matchAll(/bundle:\/\/static\/([\w.-]+)/g)].map(([, name = '']) => name)),
];
