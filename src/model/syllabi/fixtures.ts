import type { ChapterDescription } from '@/model/records/chapter';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, SubjectData, SyllabusInterval } from '@/model/records/syllabus';
import { frozen } from '../frozen';
import type { PlannedChapterData } from './planningRows';

// Records for tests. They are frozen, so that a test fails if the code changes them.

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

export const makeDescription = (
  fields: Partial<ChapterDescription> = {},
): ChapterDescription & { subject: SubjectData } =>
  frozen({
    id: 'c1',
    versionId: 'v1',
    collectionId: 'k1',
    title: 'Frações',
    headers: {},
    pinned: false,
    published: true,
    bnccSkillIds: [],
    _links: { bundle: { href: '' } },
    subject: { id: 'matematica', name: 'Matemática', color: '#123456' },
    ...fields,
  });

/** A planned chapter that no class has begun. */
export const makeChapterRow = (
  fields: Partial<PlannedChapterData<ReturnType<typeof makeDescription>>> = {},
): PlannedChapterData<ReturnType<typeof makeDescription>> =>
  frozen({
    chapterDescription: makeDescription(),
    duration: null,
    chapterPosition: 1,
    chapterSummary: undefined,
    checkedInGroupIds: undefined,
    checkedOutGroupIds: undefined,
    isDelayed: false,
    isStarted: false,
    isFinished: false,
    isActive: false,
    numberOfActivities: 0,
    numberOfExtraContents: 0,
    published: true,
    ...fields,
  });
