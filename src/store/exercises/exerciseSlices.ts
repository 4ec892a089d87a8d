import { pick } from 'es-toolkit';
import { changeEntry } from '@/common/changes';
import { isResourceAction, keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import type { ResourceState } from '@/data/resources/state/resourceState';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseDescription } from '@/model/records/exercise';
import type { AppAction } from '../actionTable';

const fetchedDescriptions = keyedResourceReducer('exerciseDescriptionsResource', ({ syllabus }) => syllabus.id);

/** Keyed by syllabus. A changed syllabus may have other chapters: so its exercises are fetched again. */
const exerciseDescriptionsResource = (
  state: Record<string, ResourceState<ExerciseDescription[]>> = {},
  action: AppAction,
) =>
  action.type === 'SYLLABUS_UPDATED'
    ? changeEntry(state, action.syllabus.id, () => undefined)
    : fetchedDescriptions(state, action);

const fetchedPreviews = keyedResourceReducer('exercisePreview', ({ exerciseId }) => exerciseId);

/** Holds only the exercise that was asked for last. */
function exercisePreview(state: Record<string, ResourceState<ExerciseV2>> = {}, action: AppAction) {
  if (!isResourceAction('exercisePreview', action)) return state;
  const next = fetchedPreviews(state, action);
  return next === state ? state : pick(next, [action.params.exerciseId]);
}

export const exerciseSlices = { exerciseDescriptionsResource, exercisePreview };
