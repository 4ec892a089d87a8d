import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** What a link to an exercise shows: the exercise, found by its id alone, with its solution. */
export const getExercisePreviewResourceSelector = weakMapMemoize((exerciseId: string) =>
  createResourceWrapper('exercisePreview', { exerciseId }, (state) => state.exercisePreview[exerciseId]),
);
