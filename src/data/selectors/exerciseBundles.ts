import { weakMapMemoize } from 'reselect';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { BundleURIs } from '@/model/records/activity';
import { createResourceListJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import type { ResourceState } from '../resources/state/resourceState';

const solved = '.withSolutions';

/** Each version of a bundle is kept apart, with and without solutions. Until a new one has come, the last is shown. */
export const getExerciseFromBundleResourceSelector = weakMapMemoize(
  (exerciseId: string, exerciseBundleUriByPixelRatio: BundleURIs, eTag: string, withSolutions: boolean) => {
    const key = `${exerciseId}/${eTag}${withSolutions ? solved : ''}`;
    const isVersion = (other: string) => other.startsWith(`${exerciseId}/`) && other.endsWith(solved) === withSolutions;
    return createResourceWrapper(
      'exerciseFromBundleResource',
      { key, exerciseBundleUriByPixelRatio },
      ({ exerciseBundleResources: bundles }) => {
        const held = bundles[key];
        if (held?.data) return held;
        const last = Object.keys(bundles).findLast((other) => isVersion(other) && bundles[other]?.data);
        return last ? showEarlier(held, bundles[last]?.data) : held;
      },
    );
  },
);

const showEarlier = weakMapMemoize(
  (held?: ResourceState<ExerciseV2>, data?: ExerciseV2): ResourceState<ExerciseV2> => ({
    ...held,
    data,
    status: held?.status === 'pending' ? 'refreshing' : 'success',
  }),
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
      { exerciseIds: exerciseIds.join(), eTags: eTags.join(), withSolutions },
      selectExercisesFromBundles(exerciseIds, bundleURIs, eTags, withSolutions),
      (exercises) => exercises,
    ),
);
