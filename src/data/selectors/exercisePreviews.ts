import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** One exercise by its id alone, with its solution, as a link to it shows. */
export const getExercisePreviewResourceSelector = weakMapMemoize((exerciseId: string) =>
  createResourceWrapper('exercisePreview', { exerciseId }, (state) => state.exercisePreview[exerciseId]),
);
