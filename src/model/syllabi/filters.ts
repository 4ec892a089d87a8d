import { countBy, intersection, maxBy, sortBy, uniq } from 'es-toolkit';
import { collection2018Id } from '@/model/chapters/collections';
import type { User } from '@/model/models/User';
import type { ChapterDescription } from '@/model/records/chapter';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { orderedYearTagIds } from '@/model/tags/schoolYears';
import { getSyllabusChapterIds } from './chapterPlans';

const orderedKnowledgeAreas: (string | null | undefined)[] = [
  'Ciências Humanas',
  'Ciências da Natureza',
  'Linguagens e Códigos',
  'Matemática e suas Tecnologias',
];

export function filterByInterval<S extends Pick<Syllabus, 'id'>>(
  syllabi: readonly S[],
  interval: Pick<SyllabusInterval, 'syllabusIds'> | null | undefined,
) {
  const syllabusIds = new Set(interval?.syllabusIds);
  return syllabi.filter(({ id }) => syllabusIds.has(id));
}

/** Teachers see the syllabi that they teach, everyone else all of them. */
export function filterByRole<S extends Pick<Syllabus, 'teachersMembershipIds'>>(
  syllabi: readonly S[],
  user: Pick<User, 'membershipId'>,
  role: string | null | undefined,
) {
  return syllabi.filter(
    ({ teachersMembershipIds }) => role !== 'teacher' || teachersMembershipIds.includes(user.membershipId),
  );
}

/** A coordinator sees every syllabus, also while another role is active. */
export function filterByPredominantRole<S extends Pick<Syllabus, 'teachersMembershipIds'>>(
  syllabi: readonly S[],
  user: User,
) {
  return filterByRole(syllabi, user, user.roles.includes('coordinator') ? 'coordinator' : user.getActiveRole());
}

export function filterNonEmptySyllabi<S extends Pick<Syllabus, 'periods'>>(syllabi: readonly S[]) {
  return syllabi.filter((syllabus) => getSyllabusChapterIds(syllabus).length > 0);
}

export function getStudentSyllabi<S extends Pick<Syllabus, 'studentGroupIds'>>(
  syllabi: readonly S[],
  user: Pick<User, 'studentGroupIds'>,
) {
  return syllabi.filter(({ studentGroupIds }) => intersection(studentGroupIds, user.studentGroupIds).length > 0);
}

export function getSyllabiForSchoolYear<S extends Pick<Syllabus, 'schoolYearId'>>(
  syllabi: readonly S[],
  schoolYearId: string,
) {
  return syllabi.filter((syllabus) => syllabus.schoolYearId === schoolYearId);
}

export function isSyllabusEmpty(syllabus: Partial<Pick<Syllabus, 'id'>> | null | undefined) {
  return !syllabus?.id;
}

export function getAllCollectionIdsFromSyllabi(syllabi: readonly Pick<Syllabus, 'collectionId'>[]) {
  return uniq(syllabi.map(({ collectionId }) => collectionId));
}

/** Of several that are equally common, the first. */
export function getMostCommonCollectionIdFromSyllabi(syllabi: readonly Pick<Syllabus, 'collectionId'>[]) {
  const counts = countBy(syllabi, ({ collectionId }) => collectionId);
  return maxBy(getAllCollectionIdsFromSyllabi(syllabi), (id) => counts[id] ?? 0) ?? collection2018Id;
}

/** The ids of the planned chapters' editorial credits. An id that several chapters have is repeated. */
export function getCreditIdsFilteredBySyllabus(
  syllabus: Pick<Syllabus, 'periods'>,
  descriptions: readonly Pick<ChapterDescription, 'id' | 'collectionCredits'>[],
) {
  const plannedChapterIds = new Set(getSyllabusChapterIds(syllabus));
  return descriptions
    .filter(({ id }) => plannedChapterIds.has(id))
    .flatMap(({ collectionCredits }) => collectionCredits ?? [])
    .filter(Boolean);
}

/** Sorts by the area and name of the first subject, then by title. Syllabi without subjects come last. */
export function orderByKnowledgeAreaAndTitle<S extends Pick<JoinedSyllabus, 'subjects' | 'title'>>(
  syllabi: readonly S[],
) {
  return sortBy(syllabi, [
    ({ subjects: [subject] }) => {
      if (!subject) return orderedKnowledgeAreas.length + 1;
      const place = orderedKnowledgeAreas.indexOf(subject.knowledgeArea);
      return place < 0 ? orderedKnowledgeAreas.length : place;
    },
    ({ subjects: [subject] }) => subject?.name ?? '',
    'title',
  ]);
}

/** Among syllabi with the same title, those of an unknown school year come last. */
export function orderByTitleAndSchoolYearId<S extends Pick<Syllabus, 'title' | 'schoolYearId'>>(syllabi: readonly S[]) {
  const placeOf = ({ schoolYearId }: S) => orderedYearTagIds.indexOf(schoolYearId);
  return sortBy(syllabi, ['title', (syllabus) => placeOf(syllabus) < 0, placeOf]);
}
