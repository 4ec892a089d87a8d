/*
 * Reads the activities of one syllabus interval from the store and derives narrower views of them.
 * Data starts in getActivitiesResourceSelector, then passes through the chosen filter, the join
 * with tags and student groups, and last the split by syllabus, student or class; the single
 * activity and a student's whole interval branch off straight from the start. Every export is a
 * memoized factory: it takes its arguments first and gives a selector, which is then called with
 * the state. The interval is compared by reference, so an equal but newly made interval object
 * gets new selectors with empty caches.
 */
import { groupBy, mapValues } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { keyById } from '@/common/keyById';
import { getFilteredActivitiesGivenFilterKey } from '@/model/activities/homeworkFilters';
import { joinTagsAndStudentGroups } from '@/model/activities/joinTagsAndStudentGroup';
import { isPublishedOnline } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getTagsResource } from './tags';
import { withDrafts } from './withDrafts';

// What teachers see in an interval. Objects of activities are keyed by id, in the service's order.

const filterStudentActivities = <A extends Activity>(activities: readonly A[], membershipId: string) =>
  activities
    .filter(isPublishedOnline)
    .filter(({ assignedStudentsByDeliveryInfo: assigned }) =>
      [assigned?.delivered, assigned?.notDelivered].some((ids) => ids?.includes(membershipId)),
    );

export const getActivitiesResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper('activitiesResource', { syllabusInterval }, (state) => {
    // The store files lists under the interval's display name, not under the interval object.
    // Without an entry the result is undefined, and withDrafts is not called, so drafts alone
    // don't make a list.
    const list = state.activitiesResource[syllabusInterval.displayName];
    return list && withDrafts(list, state.homeworks, syllabusInterval.syllabusIds);
  }),
);

/**
 * An id that the interval lacks gives undefined from the joining function, not an error.
 */
export const getActivityResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval, activityId: string) =>
  createResourceJoiner(
    'getActivityResource',
    { syllabusInterval, activityId },
    [getActivitiesResourceSelector(syllabusInterval)],
    (activitiesById) => activitiesById[activityId],
  ),
);

/**
 * An activity passes if it is published online and its delivery info names the student, whether
 * among those who delivered or those who did not. One without delivery info is left out, because a
 * missing list counts as not naming the student.
 */
export const getStudentActivitiesBySyllabusIntervalResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, studentMembershipId: string) =>
    createResourceJoiner(
      'getStudentActivitiesBySyllabusIntervalResource',
      { syllabusInterval, studentMembershipId },
      [getActivitiesResourceSelector(syllabusInterval)],
      (activitiesById) => filterStudentActivities(Object.values(activitiesById), studentMembershipId),
    ),
);

/**
 * As the parameters are optional too, a caller may pass null, undefined or nothing. The memoized
 * factories take null and undefined for different arguments and make a selector for each.
 */
type FilterKey = string | null;

const getFilteredActivitiesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey?: FilterKey) =>
    createResourceJoiner(
      'getFilteredActivitiesResource',
      { syllabusInterval, selectedFilterKey },
      [getActivitiesResourceSelector(syllabusInterval)],
      (activitiesById) => getFilteredActivitiesGivenFilterKey(activitiesById, selectedFilterKey),
    ),
);

/**
 * The filter runs before the join, so activities that it drops are not joined at all. The join
 * gives a list; keyById turns it back into an object, which the selectors built on this one read
 * with Object.values.
 */
export const getActivitiesWithTagsAndStudentGroupResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey?: FilterKey) =>
    createResourceJoiner(
      'getActivitiesWithTagsAndStudentGroupResource',
      { syllabusInterval, selectedFilterKey },
      [
        getFilteredActivitiesResourceSelector(syllabusInterval, selectedFilterKey),
        getTagsResource,
        getOrganizationStudentGroupsResource,
      ],
      (activitiesById, tagsById, groupsById) =>
        keyById(joinTagsAndStudentGroups(Object.values(activitiesById), tagsById, groupsById, syllabusInterval)),
    ),
);

/**
 * Gives a list, not an object by id. If the activities belong to the syllabi s1, s2 and s1, asking
 * for s1 gives the first and the third, in that order.
 */
export const getSyllabusActivitiesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string, selectedFilterKey?: FilterKey) =>
    createResourceJoiner(
      'getSyllabusActivitiesResource',
      { syllabusInterval, syllabusId, selectedFilterKey },
      [getActivitiesWithTagsAndStudentGroupResourceSelector(syllabusInterval, selectedFilterKey)],
      (activitiesById) => Object.values(activitiesById).filter((activity) => activity.syllabusId === syllabusId),
    ),
);

/**
 * Narrows the list of the syllabus by the same test as for a student's whole interval, so the
 * filter key and the joined tags and groups apply here as well. The key has to be passed, even as
 * undefined, because the student's id comes after it.
 */
export const getStudentSyllabusActivitiesResourceSelector = weakMapMemoize(
  (
    syllabusInterval: SyllabusInterval,
    syllabusId: string,
    selectedFilterKey: FilterKey | undefined,
    studentMembershipId: string,
  ) =>
    createResourceJoiner(
      'getStudentSyllabusActivitiesResource',
      { syllabusInterval, syllabusId, selectedFilterKey },
      [getSyllabusActivitiesResourceSelector(syllabusInterval, syllabusId, selectedFilterKey)],
      (activities) => filterStudentActivities(activities, studentMembershipId),
    ),
);

/** Keyed by syllabus id, then by class id. Activities of no known class are left out. */
export const getActivitiesBySyllabusAndStudentGroupsResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey?: FilterKey) =>
    createResourceJoiner(
      'getActivitiesBySyllabusStudentGroupsResourceSelector',
      { syllabusInterval, selectedFilterKey },
      [getActivitiesWithTagsAndStudentGroupResourceSelector(syllabusInterval, selectedFilterKey)],
      (activitiesById) => {
        // Must come before the grouping: String(undefined) would otherwise gather activities
        // without a class under the key "undefined". A syllabus whose activities all lack a class
        // gets no entry, so readers must expect a missing key.
        const ofClasses = Object.values(activitiesById).filter(({ studentGroupId }) => studentGroupId);
        return mapValues(
          groupBy(ofClasses, ({ syllabusId }) => syllabusId),
          (ofSyllabus) => groupBy(ofSyllabus, ({ studentGroupId }) => String(studentGroupId)),
        );
      },
    ),
);
