import { groupBy, sortBy, uniq } from 'es-toolkit';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import type { TagData, TagKind } from '@/model/records/tags';
import { getStudentGroupShortName, isSchoolUnitTag, type TagsById } from '@/model/tags/tagUtils';
import { tellApart } from '../studentGroups/studentGroupUtils';

type WithStudentGroups = Pick<JoinedSyllabus, 'studentGroupsFromStudentGroupIds'>;

/** Sorted by name. The function with the same name in `studentGroupUtils` finds the classes by their ids instead. */
export function getSyllabusStudentGroups({ studentGroupsFromStudentGroupIds }: WithStudentGroups) {
  return sortBy(tellApart(studentGroupsFromStudentGroupIds), ['name']);
}

/** A class with a tag that is not known is left out. */
export function getSyllabusStudentGroupsTags({ studentGroups }: Pick<Syllabus, 'studentGroups'>, tagsById: TagsById) {
  return (studentGroups ?? [])
    .map((tagIds) => tagIds.map((id) => tagsById[id]))
    .filter((tags): tags is TagData[] => tags.every((tag) => tag !== undefined));
}

/** For each class its tags under the name of their kind. A class with an unknown tag or kind is left out. */
export function getSyllabusStudentGroupsTagsByKindName(
  syllabus: Pick<Syllabus, 'studentGroups'>,
  tagsById: TagsById,
  tagKindsById: Readonly<Record<string, TagKind>>,
) {
  return getSyllabusStudentGroupsTags(syllabus, tagsById)
    .filter((tags) => tags.every(({ kindId }) => tagKindsById[kindId]))
    .map((tags) => groupBy(tags, ({ kindId }) => tagKindsById[kindId]?.name ?? ''));
}

export function getSyllabusSortedStudentGroupShortNames({
  joinedStudentGroups,
}: Pick<JoinedSyllabus, 'joinedStudentGroups'>) {
  return joinedStudentGroups.map((tags) => getStudentGroupShortName(tags)).sort();
}

export function getSortedJoinedStudentGroups(classes: JoinedSyllabus['joinedStudentGroups']) {
  return sortBy(classes, [(tags) => getStudentGroupShortName(tags)]);
}

/** The first school unit among the classes' tags. */
export function getSyllabusUnit(syllabus: Pick<Syllabus, 'studentGroups'>, tagsById: TagsById) {
  return getSyllabusStudentGroupsTags(syllabus, tagsById).flat().find(isSchoolUnitTag) ?? null;
}

/** Names of the school units of the syllabus's classes; null when none is known. */
export function getSyllabiUnitList(
  { studentGroupIds }: Pick<Syllabus, 'studentGroupIds'>,
  studentGroupsById: Readonly<Record<string, Pick<StudentGroup, 'schoolUnit'>>>,
) {
  const units = new Set(studentGroupIds.flatMap((id) => studentGroupsById[id]?.schoolUnit || []));
  return units.size > 0 ? units : null;
}

export function getSchoolUnitsFromSyllabi(syllabi: readonly WithStudentGroups[]) {
  return uniq(
    syllabi.flatMap((syllabus) => syllabus.studentGroupsFromStudentGroupIds).map(({ schoolUnit }) => schoolUnit),
  );
}
