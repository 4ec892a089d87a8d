import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, SyllabusInterval } from '@/model/records/syllabus';
import { frozen } from '../frozen';

// For tests: nobody may change these records.

export const makeSyllabus = (fields: Partial<JoinedSyllabus> = {}): JoinedSyllabus =>
  frozen({
    id: 's1',
    title: 'Matemática',
    year: 2024,
    schoolYearId: '5122011567226880',
    collectionId: 'k1',
    subjectIds: [],
    suggestionIds: [],
    periods: [],
    studentGroupIds: [],
    teachers: [],
    teachersMembershipIds: [],
    hideChapterVideos: false,
    updatedAt: new Date(2024, 0, 1),
    subjects: [],
    mainSubject: null,
    joinedStudentGroups: [],
    studentGroupsFromStudentGroupIds: [],
    ...fields,
  });

export const makeStudentGroup = (fields: Partial<StudentGroup> = {}): StudentGroup =>
  frozen({
    id: 'g1',
    name: '7° A',
    organizationId: 'o1',
    calendarYear: 2024,
    isSpecialGroup: false,
    tagIds: [],
    createdAt: new Date(2024, 0, 1),
    memberships: [],
    schoolUnit: 'Centro',
    schoolYear: '7° ano',
    schoolYearId: '5122011567226880',
    ...fields,
  });

export const makeInterval = (fields: Partial<SyllabusInterval> = {}): SyllabusInterval =>
  frozen({
    displayName: '2024',
    startDate: new Date(2024, 0, 1),
    endDate: new Date(2025, 0, 1),
    syllabusIds: ['s1'],
    calendarYear: 2024,
    ...fields,
  });
