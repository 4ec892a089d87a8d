import { weakMapMemoize } from 'reselect';
import { joinTagsAndStudentGroups } from '@/model/activities/joinTagsAndStudentGroup';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getTagsResource } from './tags';
import { withDrafts } from './withDrafts';

/** The activities of one syllabus, keyed by id. */
export const getCoordinatorActivitiesResourceSelector = weakMapMemoize((syllabusId: string) => {
  const syllabusIds = [syllabusId];
  return createResourceWrapper('coordinatorActivitiesResource', { syllabusId }, (state) => {
    const list = state.coordinatorActivitiesResource[syllabusId];
    return list && withDrafts(list, state.homeworks, syllabusIds);
  });
});

export const getCoordinatorSyllabusActivitiesResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getCoordinatorSyllabusActivitiesResourceSelector',
    { syllabusId },
    [getCoordinatorActivitiesResourceSelector(syllabusId), getTagsResource, getOrganizationStudentGroupsResource],
    (activitiesById, tagsById, groupsById) =>
      joinTagsAndStudentGroups(Object.values(activitiesById), tagsById, groupsById),
  ),
);

export const getCoordinatorActivityResourceSelector = weakMapMemoize((syllabusId: string, activityId: string) =>
  createResourceJoiner(
    'getActivityForCoordinatorsResourceSelector',
    { syllabusId },
    [getCoordinatorActivitiesResourceSelector(syllabusId)],
    (activitiesById) => activitiesById[activityId],
  ),
);
