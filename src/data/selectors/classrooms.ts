import { weakMapMemoize } from 'reselect';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { getStudentGroupsFromClassrooms } from '@/model/studentGroups/studentGroupUtils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** All intervals of one calendar year share their classrooms. */
export const getClassroomsResource = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper(
    'classroomsResource',
    { syllabusInterval },
    (state) => state.allClassroomsResource[syllabusInterval.calendarYear],
  ),
);

export const getClassroomsFromNotEmptySyllabiResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getClassroomsFromNotEmptySyllabiResourceSelector',
    { syllabusInterval },
    [getClassroomsResource(syllabusInterval)],
    (classrooms) => classrooms.filter(({ syllabusIsEmpty }) => !syllabusIsEmpty),
  ),
);

export const getStudentGroupsFromClassroomsResource = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getStudentGroupsFromClassroomsResource',
    { syllabusInterval },
    [getClassroomsFromNotEmptySyllabiResourceSelector(syllabusInterval)],
    (classrooms) => getStudentGroupsFromClassrooms(classrooms),
  ),
);

export const getSchoolUnitStudentGroupsFromClassroomsResource = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, schoolUnit: string) =>
    createResourceJoiner(
      'getSchoolUnitStudentGroupsFromClassroomsResource',
      { syllabusInterval, schoolUnit },
      [getStudentGroupsFromClassroomsResource(syllabusInterval)],
      (groups) => groups.filter((group) => group.schoolUnit === schoolUnit),
    ),
);
