import { makeStudentGroup } from '@/model/syllabi/fixtures';
import { multigradeSchoolYearId, yearTagIds } from '@/model/tags/schoolYears';
import {
  filterBySchoolUnit,
  getSchoolUnitOptions,
  getSchoolYearsOfGroups,
  getSchoolYearsOfStudents,
} from './schoolFilters';
import { injectSchoolYearOrderIntoStudentGroups } from './schoolYearOrder';

const first = yearTagIds['1° ano'] ?? '';
const second = yearTagIds['2° ano'] ?? '';
const groups = [
  makeStudentGroup({ id: 'a', schoolUnit: 'Norte', schoolYear: '2° ano', schoolYearId: second }),
  makeStudentGroup({ id: 'b', schoolUnit: 'Centro', schoolYear: '1° ano', schoolYearId: first }),
  makeStudentGroup({ id: 'c', schoolUnit: null, schoolYear: '2° ano', schoolYearId: second }),
  makeStudentGroup({ id: 'd', schoolUnit: '', schoolYear: 'Outro', schoolYearId: 'x' }),
];

it('offers the units of the classes, one of them for those without', () => {
  expect(getSchoolUnitOptions(groups)).toEqual(['Norte', 'Centro', 'Sem unidade']);
  expect(getSchoolUnitOptions(groups.slice(0, 2), ['Norte'])).toEqual(['Norte']);
  const idsOf = (unit: string) => filterBySchoolUnit(groups, unit).map(({ id }) => id);
  expect([idsOf('Norte'), idsOf('Sem unidade'), idsOf('Sul')]).toEqual([['a'], ['c', 'd'], []]);
});

it('offers the school years of classes as they come, and those of students in school order', () => {
  expect(Object.entries(getSchoolYearsOfGroups(groups))).toEqual([
    ['2° ano', second],
    ['1° ano', first],
    ['Outro', 'x'],
  ]);
  const students = [{ tagIds: [second, 'x'] }, { tagIds: [first] }];
  expect(Object.values(getSchoolYearsOfStudents(students, true))).toEqual([first, second, multigradeSchoolYearId]);
  expect(injectSchoolYearOrderIntoStudentGroups(groups).map(({ schoolYearOrder }) => schoolYearOrder)).toEqual([
    6, 5, 6, -1,
  ]);
});
