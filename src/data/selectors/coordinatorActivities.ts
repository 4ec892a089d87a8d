import { weakMapMemoize } from 'reselect';
import { joinTagsAndStudentGroups } from '@/model/activities/joinTagsAndStudentGroup';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getTagsResource } from './tags';

/** The activities of one syllabus, by id. */
export const getCoordinatorActivitiesResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceWrapper(
    'coordinatorActivitiesResource',
    { syllabusId },
    (state) => state.coordinatorActivitiesResource[syllabusId],
  ),
);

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
