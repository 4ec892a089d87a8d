import { uniq, uniqBy } from 'es-toolkit';
import type { StudentGroup } from '@/model/records/studentGroup';
import { multigradeSchoolYearId, tagIdsYearName } from '@/model/tags/schoolYears';
import { getOrderedSchoolYearIds } from './schoolYearOrder';

type WithUnit = Pick<StudentGroup, 'schoolUnit'>;

const withoutUnit = 'Sem unidade';

/** The names of the classes' school units. If the user's own units are given, other units are left out. */
export const getSchoolUnitOptions = (groups: readonly WithUnit[], userUnitNames: readonly string[] = []) =>
  uniq(
    groups.flatMap(({ schoolUnit }) => {
      if (!schoolUnit) return withoutUnit;
      return userUnitNames.length === 0 || userUnitNames.includes(schoolUnit) ? schoolUnit : [];
    }),
  );

export const filterBySchoolUnit = <Group extends WithUnit>(groups: readonly Group[], unit: string | null) =>
  groups.filter(({ schoolUnit }) => (unit === withoutUnit ? !schoolUnit : schoolUnit === unit));

/** The school years of the classes, in the order of the classes: the name of each year, with its id as the value. */
export const getSchoolYearsOfGroups = (groups: readonly Pick<StudentGroup, 'schoolYear' | 'schoolYearId'>[]) =>
  Object.fromEntries(
    uniqBy(groups, ({ schoolYear }) => schoolYear).map(({ schoolYear, schoolYearId }) => [schoolYear, schoolYearId]),
  );

export const getSchoolYearsOfStudents = (students: readonly { tagIds: string[] }[], hasMultigrade: boolean) => {
  const ids = getOrderedSchoolYearIds([
    ...students.flatMap(({ tagIds }) => tagIds),
    ...(hasMultigrade ? [multigradeSchoolYearId] : []),
  ]);
  return Object.fromEntries(ids.map((id) => [tagIdsYearName[id] ?? '', id]));
};
