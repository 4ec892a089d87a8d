import type { StudentGroup } from '@/model/records/studentGroup';
import { orderedSchoolYearIds } from '@/model/tags/schoolYears';

/** Sorts school years from the youngest pupils to the oldest. Repeated ids, and ids of other tags, are left out. */
export const getOrderedSchoolYearIds = (schoolYearIds: readonly string[]) =>
  orderedSchoolYearIds.filter((id) => schoolYearIds.includes(id));

/** Adds the place of the school year to each class, for sorting. It is -1 if the year is not known. */
export const injectSchoolYearOrderIntoStudentGroups = <Group extends Pick<StudentGroup, 'schoolYearId'>>(
  groups: readonly Group[],
) => groups.map((group) => ({ ...group, schoolYearOrder: orderedSchoolYearIds.indexOf(group.schoolYearId) }));
