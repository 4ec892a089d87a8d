import { groupBy, uniq } from 'es-toolkit';
import type { Member } from '@/model/records/people';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getStudentGroupShortName } from '@/model/tags/tagUtils';
import { tellApart } from '../studentGroups/studentGroupUtils';

// Maps, not records: a class may be called "101", and a record would put such names first.
// If there are no students at all, the maps are empty. Otherwise a class without students has an empty list; only
// `getStudentsByYearIdAndGroupName` leaves it out.

export function getStudentsByStudentGroupId<S extends Member>(
  students: readonly S[],
  groups: readonly Pick<StudentGroup, 'id'>[],
) {
  return groupByClass(
    students,
    groups.map(({ id }) => ({ id, key: id })),
  );
}

/** Classes with the same name share a list. */
export function getStudentsByStudentGroupName<S extends Member>(
  students: readonly S[],
  groups: readonly Pick<StudentGroup, 'id' | 'name'>[],
) {
  return groupByClass(
    students,
    groups.map(({ id, name }) => ({ id, key: name })),
  );
}

export function getStudentsBySyllabusStudentGroups<S extends Member>(
  students: readonly S[],
  { studentGroupIds }: Pick<Syllabus, 'studentGroupIds'>,
) {
  return groupByClass(
    students,
    studentGroupIds.map((id) => ({ id, key: id })),
  );
}

function groupByClass<S extends Member>(students: readonly S[], classes: readonly { id: string; key: string }[]) {
  const studentsByKey = new Map<string, S[]>();
  if (students.length === 0) return studentsByKey;
  for (const { key } of classes) studentsByKey.set(key, []);
  const keys = new Map(classes.map(({ id, key }) => [id, key]));
  for (const student of students) {
    for (const key of new Set(student.studentGroupIds.map((id) => keys.get(id)))) {
      if (key !== undefined) studentsByKey.get(key)?.push(student);
    }
  }
  return studentsByKey;
}

/** Keyed by a name that is made of the tags of the class: "7° A". */
export function getStudentsBySyllabusStudentGroupsTagsShortName<S extends Member>(
  students: readonly S[],
  { joinedStudentGroups }: Pick<JoinedSyllabus, 'joinedStudentGroups'>,
) {
  const studentsByName = new Map<string, S[]>();
  if (students.length === 0) return studentsByName;
  for (const tags of joinedStudentGroups) {
    const name = getStudentGroupShortName(tags);
    const tagIds = tags.map((tag) => tag?.id);
    const ofClass = students.filter((student) => studentBelongsToGroup(student, tagIds));
    studentsByName.set(name, [...(studentsByName.get(name) ?? []), ...ofClass]);
  }
  return studentsByName;
}

/** Whether the student has all the tags of the class. A class with an unknown or a repeated tag has no students. */
export function studentBelongsToGroup(
  { tagIds }: Pick<Member, 'tagIds'>,
  classTagIds: readonly (string | undefined)[],
) {
  return (
    classTagIds.length > 0 &&
    new Set(classTagIds).size === classTagIds.length &&
    classTagIds.every((id) => id !== undefined && tagIds.includes(id))
  );
}

/** Keyed by school-year id, then by the name of the class. Years and classes without students are left out. */
export function getStudentsByYearIdAndGroupName<S extends Member>(
  students: readonly S[],
  syllabi: readonly Pick<Syllabus, 'schoolYearId' | 'studentGroupIds'>[],
  groupsById: Readonly<Record<string, Pick<StudentGroup, 'id' | 'name' | 'schoolUnit'>>>,
) {
  const studentsByYearId = new Map<string, Map<string, S[]>>();
  for (const [yearId, ofYear] of Object.entries(groupBy(syllabi, ({ schoolYearId }) => schoolYearId))) {
    const ids = uniq(ofYear.flatMap(({ studentGroupIds }) => studentGroupIds));
    const groups = tellApart(ids.flatMap((id) => groupsById[id] ?? []));
    const classes = [...getStudentsByStudentGroupName(students, groups)].filter(([, ofClass]) => ofClass.length > 0);
    if (classes.length > 0) studentsByYearId.set(yearId, new Map(classes));
  }
  return studentsByYearId;
}

export function getStudentGroupNameInSyllabus(
  student: Pick<Member, 'studentGroupIds'>,
  syllabus: Partial<Pick<JoinedSyllabus, 'studentGroupsFromStudentGroupIds'>>,
) {
  return syllabus.studentGroupsFromStudentGroupIds?.find(({ id }) => student.studentGroupIds.includes(id))?.name;
}
