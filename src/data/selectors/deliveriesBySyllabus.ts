import { weakMapMemoize } from 'reselect';
import type { SyllabusInterval } from '@/model/records/syllabus';
import {
  getStudentsWithDeliveriesBySyllabusId,
  getStudentsWithHomeworksBySyllabusId,
} from '@/model/students/deliveries';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getFilteredHomeworksResourceSelector } from './homeworks';
import { getStudentsResource } from './members';
import { getIntervalSyllabiResourceSelector } from './syllabi';

// Exams and assignments don't count, and homework only if it has ended in the time that `selectedFilterKey` names.

/** Keyed by membership id. */
const getStudentsWithDeliveriesBySyllabusIdResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey: string) =>
    createResourceJoiner(
      'studentsWithDeliveriesBySyllabusId',
      { syllabusInterval, selectedFilterKey },
      [
        getFilteredHomeworksResourceSelector(syllabusInterval, selectedFilterKey),
        getStudentsResource,
        getIntervalSyllabiResourceSelector(syllabusInterval.displayName),
      ],
      (homeworksById, students, syllabi) => getStudentsWithDeliveriesBySyllabusId(students, homeworksById, syllabi),
    ),
);

export const getStudentWithDeliveriesBySyllabusIdResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey: string, membershipId: string) =>
    createResourceJoiner(
      'studentWithDeliveriesBySyllabusId',
      { syllabusInterval, selectedFilterKey, membershipId },
      [getStudentsWithDeliveriesBySyllabusIdResourceSelector(syllabusInterval, selectedFilterKey)],
      (studentsById) => studentsById.get(membershipId),
    ),
);

const getStudentsWithHomeworksBySyllabusIdResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey: string) =>
    createResourceJoiner(
      'studentsWithHomeworksBySyllabusId',
      { syllabusInterval, selectedFilterKey },
      [getFilteredHomeworksResourceSelector(syllabusInterval, selectedFilterKey), getStudentsResource],
      (homeworksById, students) => getStudentsWithHomeworksBySyllabusId(students, homeworksById),
    ),
);

export const getStudentWithHomeworksBySyllabusIdResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey: string, membershipId: string) =>
    createResourceJoiner(
      'studentWithHomeworksBySyllabusId',
      { syllabusInterval, selectedFilterKey, membershipId },
      [getStudentsWithHomeworksBySyllabusIdResourceSelector(syllabusInterval, selectedFilterKey)],
      (studentsById) => studentsById.get(membershipId),
    ),
);
