import { weakMapMemoize } from 'reselect';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { getSyllabiStudentGroups } from '@/model/studentGroups/studentGroupUtils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getOrganizationStudentGroupsResource, getStoredOrganizationStudentGroupsResource } from './studentGroups';
import { getIntervalSyllabiIncludingEmptyResourceSelector } from './syllabi';
import { getSyllabusResourceSelector } from './syllabus';

/** The classes of a syllabus, in the organisation's order. */
export const getSyllabusStudentGroups = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'syllabusStudentGroups',
    { syllabusId },
    [getSyllabusResourceSelector(syllabusId), getStoredOrganizationStudentGroupsResource],
    (syllabus, groups) => {
      if (!syllabus) {
        throw new Error(
          `Attempted to call getSyllabusStudentGroups on ${syllabusId} but there seems to be no such syllabus`,
        );
      }
      const ids = new Set(syllabus.studentGroupIds);
      return groups.filter(({ id }) => ids.has(id));
    },
  ),
);

/** The classes of the interval's syllabi. */
export const getStudentGroupsFromSyllabiResource = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getStudentGroupsFromSyllabiResource',
    { syllabusInterval },
    [
      getOrganizationStudentGroupsResource,
      getIntervalSyllabiIncludingEmptyResourceSelector(syllabusInterval.displayName),
    ],
    (groupsById, syllabi) => getSyllabiStudentGroups(syllabi, groupsById),
  ),
);
