import { uniq, uniqBy } from 'es-toolkit';
import type { StudentGroup } from '@/model/records/studentGroup';
import { multigradeSchoolYearId, tagIdsYearName } from '@/model/tags/schoolYears';
import { getOrderedSchoolYearIds } from './schoolYearOrder';

type WithUnit = Pick<StudentGroup, 'schoolUnit'>;

const withoutUnit = 'Sem unidade';

/** In the order of the classes. With names given, only these count as units. */
export const getSchoolUnitOptions = (groups: readonly WithUnit[], userUnitNames: readonly string[] = []) =>
  uniq(
    groups.flatMap(({ schoolUnit }) => {
      if (!schoolUnit) return withoutUnit;
      return userUnitNames.length === 0 || userUnitNames.includes(schoolUnit) ? schoolUnit : [];
    }),
  );

export const filterBySchoolUnit = <Group extends WithUnit>(groups: readonly Group[], unit: string | null) =>
  groups.filter(({ schoolUnit }) => (unit === withoutUnit ? !schoolUnit : schoolUnit === unit));

/** Names of school years with their ids, in the order of the tabs. */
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
