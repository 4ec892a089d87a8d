import type { StudentGroup } from '@/model/records/studentGroup';
import { orderedSchoolYearIds } from '@/model/tags/schoolYears';

/** In school order, each once. What is no school year is left out. */
export const getOrderedSchoolYearIds = (schoolYearIds: readonly string[]) =>
  orderedSchoolYearIds.filter((id) => schoolYearIds.includes(id));

/** For sorting: -1 when the year is not known. */
export const injectSchoolYearOrderIntoStudentGroups = <Group extends Pick<StudentGroup, 'schoolYearId'>>(
  groups: readonly Group[],
) => groups.map((group) => ({ ...group, schoolYearOrder: orderedSchoolYearIds.indexOf(group.schoolYearId) }));
