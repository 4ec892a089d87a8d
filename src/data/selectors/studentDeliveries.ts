import { weakMapMemoize } from 'reselect';
import { getLifeCycleStatus } from '@/model/activities/lifeCycle';
import { filterEndedInLast60Days } from '@/model/activities/sections';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getStudentsWithDeliveries, type StudentWithDeliveries } from '@/model/students/deliveries';
import {
  getStudentsByStudentGroupId,
  getStudentsBySyllabusStudentGroupsTagsShortName,
  getStudentsByYearIdAndGroupName,
} from '@/model/students/studentsByClass';
import { filterByInterval } from '@/model/syllabi/filters';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getSyllabusActivitiesResourceSelector } from './activities';
import { getHomeworksResourceSelector } from './homeworks';
import { getStudentsResource } from './members';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getSyllabusResourceSelector, getSyllabusWithTagsResourceSelector } from './syllabus';
import { getSyllabiResource } from './syllabusResources';
import { getSyllabusStudentGroups } from './syllabusStudentGroups';

type FilterKey = string | null | undefined;

const getSyllabusStudentsWithDeliveriesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string, selectedFilterKey: FilterKey) =>
    createResourceJoiner(
      'syllabusStudentsWithDeliveries',
      { syllabusInterval, syllabusId, selectedFilterKey },
      [
        getStudentsResource,
        getSyllabusActivitiesResourceSelector(syllabusInterval, syllabusId, selectedFilterKey),
        getSyllabiResource,
      ],
      (students, activities, syllabi) => getStudentsWithDeliveries(students, activities, syllabi),
    ),
);

export const getSyllabusStudentWithDeliveriesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string, selectedFilterKey: FilterKey, membershipId: string) =>
    createResourceJoiner(
      'studentWithDeliveries',
      { syllabusInterval, syllabusId, selectedFilterKey, membershipId },
      [getSyllabusStudentsWithDeliveriesResourceSelector(syllabusInterval, syllabusId, selectedFilterKey)],
      (students) => students.find((student) => student.membershipId === membershipId),
    ),
);

const isOpen = (activity: Activity) => getLifeCycleStatus(activity) === 'open';

const getRecentDeliveries = (students: Member[], activities: Activity[], syllabi: Syllabus[]) =>
  getStudentsWithDeliveries(students, [...filterEndedInLast60Days(activities), ...activities.filter(isOpen)], syllabi);

// The maps below list students by class, each with their deliveries of the activities that are open now or ended in
// the last 60 days.

export const getSyllabusStudentsWithRecentActivityDeliveriesByGroupNameResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string) =>
    createResourceJoiner(
      'syllabusStudentsWithRecentActivityDeliveriesByGroupName',
      { syllabusInterval, syllabusId },
      [
        getSyllabusWithTagsResourceSelector(syllabusId),
        getStudentsResource,
        getSyllabusActivitiesResourceSelector(syllabusInterval, syllabusId),
      ],
      (syllabus, students, activities) =>
        syllabus
          ? getStudentsBySyllabusStudentGroupsTagsShortName(
              getRecentDeliveries(students, activities, [syllabus]),
              syllabus,
            )
          : new Map<string, StudentWithDeliveries[]>(),
    ),
);

export const getSyllabusStudentsWithRecentActivityDeliveriesByStudentGroupIdResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string) =>
    createResourceJoiner(
      'syllabusStudentsWithRecentActivityDeliveriesByGroupId',
      { syllabusInterval, syllabusId },
      [
        getSyllabusResourceSelector(syllabusId),
        getStudentsResource,
        getSyllabusActivitiesResourceSelector(syllabusInterval, syllabusId),
        getSyllabusStudentGroups(syllabusId),
      ],
      (syllabus, students, activities, groups) =>
        syllabus
          ? getStudentsByStudentGroupId(getRecentDeliveries(students, activities, [syllabus]), groups)
          : new Map<string, StudentWithDeliveries[]>(),
    ),
);

/** Keyed by school-year id, then by class name. Only deliveries of homework are listed, not of other activities. */
export const getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval) =>
    createResourceJoiner(
      'studentsWithRecentDeliveriesByYearAndGroupName',
      { syllabusInterval },
      [
        getStudentsResource,
        getHomeworksResourceSelector(syllabusInterval),
        getSyllabiResource,
        getOrganizationStudentGroupsResource,
      ],
      (students, homeworksById, syllabi, groupsById) =>
        getStudentsByYearIdAndGroupName(
          getRecentDeliveries(students, Object.values(homeworksById), syllabi),
          filterByInterval(syllabi, syllabusInterval),
          groupsById,
        ),
    ),
);

export const getYearStudentsWithRecentDeliveriesByGroupNameResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, schoolYearTagId: string) =>
    createResourceJoiner(
      'yearStudentsWithRecentDeliveriesByGroupName',
      { syllabusInterval, schoolYearTagId },
      [getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector(syllabusInterval)],
      (studentsByYear) => studentsByYear.get(schoolYearTagId),
    ),
);
