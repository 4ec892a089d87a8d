/*
 * Replaces the ids in a syllabus by the records they point to, looked up in maps that the caller
 * passes in. Each function returns a new object with the fields of the syllabus plus the joined
 * ones. The tag joins build on each other: tags first, then student groups, then the removal of
 * groups that can't be resolved.
 */
import type { StudentGroup } from '@/model/records/studentGroup';
import type { SubjectData, Syllabus } from '@/model/records/syllabus';
import { getSyllabusStudentGroups } from '@/model/studentGroups/studentGroupUtils';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import type { TagsById } from '@/model/tags/tagUtils';

type SubjectsById = Readonly<Record<string, SubjectData>>;
type StudentGroupsById = Readonly<Record<string, StudentGroup>>;

/** For lists of syllabi: each has at least one subject, if only the default one, and a colour. */
export function addSubject<S extends Syllabus>(syllabus: S, subjectsById: SubjectsById) {
  // The id comes after the spread so that a subject missing from the map gets default colours but
  // keeps its own id, and can still be found as main subject below.
  const subjects: SubjectData[] = syllabus.subjectIds.map((id) => subjectsById[id] ?? { ...defaultSubjectColors, id });
  // Searches the joined list, so a main subject that is not among `subjectIds` gives null here,
  // whereas `addKnownSubjects` looks it up in the whole map.
  const mainSubject = subjects.find(({ id }) => id === syllabus.mainSubjectId) ?? null;
  // Without a main subject the first subject lends its colours and images, though `mainSubject`
  // itself stays null.
  const { color, secondaryColor, imageBySchoolYearSegmentId } = mainSubject ?? subjects[0] ?? defaultSubjectColors;
  return {
    ...syllabus,
    subjects: subjects.length > 0 ? subjects : [defaultSubjectColors],
    mainSubject,
    color,
    secondaryColor,
    imageBySchoolYearSegmentId,
  };
}

/** For a single syllabus. Unlike in `addSubject`, unknown subjects are left out. */
export const addKnownSubjects = <S extends Syllabus>(syllabus: S, subjectsById: SubjectsById) => ({
  ...syllabus,
  subjects: syllabus.subjectIds.flatMap((id) => subjectsById[id] ?? []),
  mainSubject: (syllabus.mainSubjectId && subjectsById[syllabus.mainSubjectId]) || null,
});

/**
 * An unknown tag stays in its list as undefined instead of being dropped;
 * `addTagsWithoutDeletedStudentGroups` relies on that gap to recognise a class that is gone.
 */
export const addTags = <S extends Syllabus>(syllabus: S, tagsById: TagsById) => ({
  ...syllabus,
  schoolYear: tagsById[syllabus.schoolYearId],
  joinedStudentGroups: (syllabus.studentGroups ?? []).map((tagIds) => tagIds.map((id) => tagsById[id])),
});

export const addTagsAndStudentGroups = <S extends Syllabus>(
  syllabus: S,
  tagsById: TagsById,
  groupsById: StudentGroupsById,
) => ({
  ...addTags(syllabus, tagsById),
  studentGroupsFromStudentGroupIds: getSyllabusStudentGroups(syllabus, groupsById),
});

/** Leaves out classes that no longer exist. */
export function addTagsWithoutDeletedStudentGroups<S extends Syllabus>(
  syllabus: S,
  tagsById: TagsById,
  groupsById: StudentGroupsById,
) {
  // One missing tag removes the whole class from `joinedStudentGroups`. The raw `studentGroups` is
  // left as it was, so positions in the two lists may no longer match.
  const joined = addTagsAndStudentGroups(syllabus, tagsById, groupsById);
  return {
    ...joined,
    studentGroupIds: joined.studentGroupsFromStudentGroupIds.map(({ id }) => id),
    joinedStudentGroups: joined.joinedStudentGroups.filter((tags) => tags.every((tag) => tag !== undefined)),
  };
}
