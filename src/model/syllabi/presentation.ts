/*
 * Derives what is shown or logged about a syllabus from its joined subjects, its school year and
 * its conferences. The functions keep no state and take just the fields they read, so a partly
 * joined syllabus will do. A missing main subject leads to the default colours, or to null for
 * pattern and icon.
 */
import { sortAlphabetically } from '@/common/arrayUtils';
import type { JoinedSyllabus, SubjectData, Syllabus } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { getYearName, type TagsById } from '@/model/tags/tagUtils';

type WithMainSubject = Partial<Pick<JoinedSyllabus, 'mainSubject'>>;
type WithSubjects = Partial<Pick<JoinedSyllabus, 'subjects'>>;

/**
 * With `||` an empty colour text falls back to the default too, not just a missing one.
 */
export function getSyllabusColor({ mainSubject }: WithMainSubject) {
  return mainSubject?.color || defaultSubjectColors.color;
}

export function getSyllabusSecondaryColor({ mainSubject }: WithMainSubject) {
  return mainSubject?.secondaryColor || defaultSubjectColors.secondaryColor;
}

/** If `initialSegmentsOverrides` has no colour, the default colour is used, not that of the subject. */
export function getSyllabusColorForInitialSegments({ mainSubject }: WithMainSubject) {
  return (mainSubject?.initialSegmentsOverrides ?? mainSubject)?.color || defaultSubjectColors.color;
}

export function getSyllabusBackgroundPattern({ mainSubject }: WithMainSubject) {
  return mainSubject?.initialSegmentsBackground ?? null;
}

export function getSyllabusIcon({ mainSubject }: WithMainSubject) {
  return mainSubject?.initialSegmentsIcon ?? null;
}

export function getSyllabusSchoolYearName({ schoolYearId }: Pick<Syllabus, 'schoolYearId'>) {
  return getYearName(schoolYearId);
}

export function getSyllabusSchoolYearTag({ schoolYearId }: Pick<Syllabus, 'schoolYearId'>, tagsById: TagsById) {
  return tagsById[schoolYearId];
}

export function isElectiveSyllabus({ subjects = [] }: WithSubjects) {
  return subjects.length === 1 && subjects[0]?.knowledgeArea === 'Eletiva';
}

export function getSyllabusSubjectNamesForLogging({ subjects = [] }: WithSubjects) {
  return subjects.map(({ name }) => name).join(' + ');
}

/**
 * An id without a known subject adds nothing to the text: ids m and x with only m known give the
 * name of m alone, without a dangling " + ".
 */
export function getSyllabusSubjectNamesForLoggingFromResources(
  { subjectIds }: Pick<Syllabus, 'subjectIds'>,
  subjectsById: Readonly<Record<string, SubjectData>>,
) {
  return getSyllabusSubjectNamesForLogging({ subjects: subjectIds.flatMap((id) => subjectsById[id] ?? []) });
}

/**
 * Duplicates are removed by name, not by id, so two subjects of the same name show once.
 */
export function getSyllabiSubjectNamesForLogging(syllabi: readonly WithSubjects[]) {
  const names = new Set(syllabi.flatMap(({ subjects = [] }) => subjects.map(({ name }) => name)));
  return sortAlphabetically([...names]).join('; ');
}

/**
 * The first match wins; the result is undefined both without conferences and when none is for this
 * class.
 */
export function getConferenceForSyllabusStudentGroupId(
  { videoConferences }: Pick<Syllabus, 'videoConferences'>,
  studentGroupId: string,
) {
  return videoConferences?.find((conference) => conference.studentGroupId === studentGroupId);
}
