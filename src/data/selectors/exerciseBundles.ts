import { weakMapMemoize } from 'reselect';
import type { BundleURIs } from '@/model/records/activity';
import { createResourceListJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** Each version of a bundle is kept apart, with and without the solutions. */
export const getExerciseFromBundleResourceSelector = weakMapMemoize(
  (exerciseId: string, exerciseBundleUriByPixelRatio: BundleURIs, eTag: string, withSolutions: boolean) => {
    const key = `${exerciseId}/${eTag}${withSolutions ? '.withSolutions' : ''}`;
    return createResourceWrapper(
      'exerciseFromBundleResource',
      { key, exerciseBundleUriByPixelRatio },
      (state) => state.exerciseBundleResources[key],
    );
  },
);

/** The three lists have one entry for each exercise, in the same order. */
export const selectExercisesFromBundles = (
  exerciseIds: string[],
  bundleURIs: BundleURIs[],
  eTags: string[],
  withSolutions: boolean,
) =>
  exerciseIds.map((id, index) =>
    getExerciseFromBundleResourceSelector(id, bundleURIs[index] ?? {}, eTags[index] ?? '', withSolutions),
  );

export const getExercisesFromBundleResourceSelector = weakMapMemoize(
  (exerciseIds: string[], bundleURIs: BundleURIs[], eTags: string[], withSolutions: boolean) =>
    createResourceListJoiner(
      'getExercisesFromBundleResourceSelector',
      { exerciseIds: exerciseIds.join(), withSolutions },
      selectExercisesFromBundles(exerciseIds, bundleURIs, eTags, withSolutions),
      (exercises) => exercises,
    ),
);
