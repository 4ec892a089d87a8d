import { pickBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { User } from '@/model/models/User';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { filterByInterval, filterByRole, filterNonEmptySyllabi } from '@/model/syllabi/filters';
import { getCurrentSyllabusInterval } from '@/model/syllabi/intervals';
import {
  addSubject,
  addTags,
  addTagsAndStudentGroups,
  addTagsWithoutDeletedStudentGroups,
} from '@/model/syllabi/syllabusJoins';
import { yearTagIds } from '@/model/tags/schoolYears';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getRoleSyllabusIntervalsResource } from './syllabusIntervals';
import { getSubjectsResource, getSyllabiResource } from './syllabusResources';
import { getTagsResource } from './tags';

export const getRoleSyllabiWithSubjectsResource = createResourceJoiner(
  'getRoleSyllabiWithSubjectsResource',
  {},
  [getSyllabiResource, getSubjectsResource],
  (syllabi, subjectsById, user) =>
    filterByRole(syllabi, user, user.getActiveRole()).map((syllabus) => addSubject(syllabus, subjectsById)),
);

export const getSyllabiWithSubjectsIncludingEmptyResource = createResourceJoiner(
  'getSyllabiWithSubjectsIncludingEmptyResource',
  {},
  [getSyllabiResource, getSubjectsResource],
  (syllabi, subjectsById) => syllabi.map((syllabus) => addSubject(syllabus, subjectsById)),
);

/** The syllabi that plan at least one chapter. */
export const getSyllabiWithSubjectsResource = createResourceJoiner(
  'getSyllabiWithSubjectsResource',
  {},
  [getSyllabiWithSubjectsIncludingEmptyResource],
  (syllabi) => filterNonEmptySyllabi(syllabi),
);

export const getSyllabiWithTagsResource = createResourceJoiner(
  'getSyllabiWithTagsResource',
  {},
  [getSyllabiWithSubjectsResource, getTagsResource],
  (syllabi, tagsById) => syllabi.map((syllabus) => addTags(syllabus, tagsById)),
);

/** The tag ids of the school years that have a syllabus, keyed by the names of these years. */
export const getSyllabiAvailableYearsResource = createResourceJoiner(
  'getSyllabiAvailableYearsResource',
  {},
  [getSyllabiResource],
  (syllabi) => {
    const schoolYearIds = new Set(syllabi.map(({ schoolYearId }) => schoolYearId));
    return pickBy(yearTagIds, (id) => schoolYearIds.has(id));
  },
);

const getSyllabiOfIntervalResourceSelector = weakMapMemoize((interval: SyllabusInterval | null) =>
  createResourceJoiner(
    'getCurrentIntervalSyllabiFromResource',
    {},
    [getSyllabiResource, getRoleSyllabusIntervalsResource],
    (syllabi) => filterByInterval(syllabi, interval),
  ),
);

/** Looks each time which interval is current: the school's first reply may correct the date of the device. */
export function getCurrentIntervalSyllabiFromResource(state: AppState) {
  const intervals = getRoleSyllabusIntervalsResource(state).data ?? [];
  return getSyllabiOfIntervalResourceSelector(getCurrentSyllabusInterval(intervals))(state);
}

function filterByNameOfInterval<S extends Syllabus>(
  displayName: string,
  intervals: SyllabusInterval[],
  syllabi: S[],
  user: User,
) {
  const interval = intervals.find((one) => one.displayName === displayName);
  return filterByRole(filterByInterval(syllabi, interval), user, user.getActiveRole());
}

export const getIntervalSyllabiResourceSelector = weakMapMemoize((selectedIntervalDisplayName: string) =>
  createResourceJoiner(
    'getIntervalSyllabiResourceSelector',
    { selectedIntervalDisplayName },
    [getRoleSyllabusIntervalsResource, getSyllabiWithSubjectsResource],
    (intervals, syllabi, user) => filterByNameOfInterval(selectedIntervalDisplayName, intervals, syllabi, user),
  ),
);

export const getIntervalSyllabiIncludingEmptyResourceSelector = weakMapMemoize((selectedIntervalDisplayName: string) =>
  createResourceJoiner(
    'getIntervalSyllabiIncludingEmptyResourceSelector',
    { selectedIntervalDisplayName },
    [getRoleSyllabusIntervalsResource, getSyllabiWithSubjectsIncludingEmptyResource],
    (intervals, syllabi, user) => filterByNameOfInterval(selectedIntervalDisplayName, intervals, syllabi, user),
  ),
);

export const getIntervalSyllabiResourceWithTagsSelector = weakMapMemoize((selectedIntervalDisplayName: string) =>
  createResourceJoiner(
    'getIntervalSyllabiResourceWithTagsSelector',
    {},
    [
      getIntervalSyllabiResourceSelector(selectedIntervalDisplayName),
      getTagsResource,
      getOrganizationStudentGroupsResource,
    ],
    (syllabi, tagsById, groupsById) =>
      syllabi.map((syllabus) => addTagsWithoutDeletedStudentGroups(syllabus, tagsById, groupsById)),
  ),
);

export const getIntervalSyllabiWithAtLeastOneStudentGroupIdResourceAndTagsSelector = weakMapMemoize(
  (selectedIntervalDisplayName: string) =>
    createResourceJoiner(
      'getIntervalSyllabiWithAtLeastOneStudentGroupIdResourceAndTagsSelector',
      {},
      [getIntervalSyllabiResourceWithTagsSelector(selectedIntervalDisplayName)],
      (syllabi) => syllabi.filter(({ studentGroupIds }) => studentGroupIds.length > 0),
    ),
);

export const getIntervalSyllabiResourceIncludingEmptyWithStudentGroupsAndTagsSelector = weakMapMemoize(
  (selectedIntervalDisplayName: string) =>
    createResourceJoiner(
      'getIntervalSyllabiResourceIncludingEmptyWithStudentGroupsAndTagsSelector',
      {},
      [
        getIntervalSyllabiIncludingEmptyResourceSelector(selectedIntervalDisplayName),
        getTagsResource,
        getOrganizationStudentGroupsResource,
      ],
      (syllabi, tagsById, groupsById) =>
        syllabi.map((syllabus) => addTagsAndStudentGroups(syllabus, tagsById, groupsById)),
    ),
);
