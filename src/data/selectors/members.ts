import { pickBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { Member } from '@/model/records/people';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getSyllabiResource } from './syllabusResources';

/** The students of all classes in the user's syllabi. */
export const getStudentsResource = createResourceWrapper('students', {}, (state) => state.studentsResource, [
  getSyllabiResource,
]);

export const getStudentResourceSelector = weakMapMemoize((membershipId: string) =>
  createResourceJoiner('student', { membershipId }, [getStudentsResource], (students) =>
    students.find((student) => student.membershipId === membershipId),
  ),
);

/** The students of one school unit or, without `unitId`, of the whole organisation. */
export const getAllStudentsResource = weakMapMemoize((unitId?: string) =>
  createResourceWrapper('allStudentsResource', { unitId }, (state) => state.allStudentsResource[unitId || 'all']),
);

export const getStudentsFromPastYearResourceSelector = weakMapMemoize((year: number) =>
  createResourceWrapper(
    'studentsFromPastYearResource',
    { year },
    (state) => state.studentsFromPastYearResourceByYear[year],
  ),
);

const getStoredTeachersAndCoordinatorsResource = createResourceWrapper(
  'allTeachersAndCoordinatorsResource',
  {},
  (state) => state.allTeachersAndCoordinatorsResource,
);

/** Teachers and coordinators, keyed by membership id. */
const joinTeachersAndCoordinators = (name: string, isListed: (member: Member) => boolean) =>
  createResourceJoiner(name, {}, [getStoredTeachersAndCoordinatorsResource], (members) => pickBy(members, isListed));

export const getAllTeachersAndCoordinatorsResource = joinTeachersAndCoordinators(
  'getAllTeachersAndCoordinatorsResource',
  ({ isActivated, isDeleted }) => isActivated && !isDeleted,
);
export const getAllTeachersAndCoordinatorsIncludingInactivatedResource = joinTeachersAndCoordinators(
  'getAllTeachersAndCoordinatorsIncludingInactivatedResource',
  ({ isDeleted }) => !isDeleted,
);
export const getAllTeachersAndCoordinatorsIncludingDeletedResource = joinTeachersAndCoordinators(
  'getAllTeachersAndCoordinatorsIncludingDeletedResource',
  ({ isActivated }) => isActivated,
);
