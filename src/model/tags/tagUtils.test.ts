import { getSchoolYearSegmentsFromSyllabi } from './schoolYearSegmentUtils';
import { multigradeSchoolYearId, yearTagIds } from './schoolYears';
import { schoolClassTagKind, unitTagKind, yearTagKind } from './tagKinds';
import {
  areSchoolYearsEqualOrSuccessive,
  getSchoolYearKindName,
  getSchoolYearTagColor,
  getStudentGroupShortName,
  getUnitTags,
  getYearName,
} from './tagUtils';

const yearId = (name: string) => yearTagIds[name] ?? '';
const seventhYear = { id: yearId('7° ano'), name: '7° ano', kindId: yearTagKind };
const classA = { id: 'a', name: 'A', kindId: schoolClassTagKind };
const unit = { id: 'u', name: 'Centro', kindId: unitTagKind };

it.each([
  ['8° ano', '9° ano', true],
  ['9° ano', '8° ano', false],
  ['7° ano', '7° ano', true],
  ['7° ano', '9° ano', false],
  ['9° ano', '1ª série', true],
  ['9° ano', 'Turmas Mistas - EFAF', false],
  ['Turmas Mistas - EFAF', 'Infantil 2', true],
  ['1ª série', 'Turmas Mistas - EFAF', false],
  ['Pré-Vestibular', 'Turmas Mistas - EM', true],
])('%s, then %s: equal or successive is %s', (first, second, expected) => {
  expect(areSchoolYearsEqualOrSuccessive(yearId(first), yearId(second))).toBe(expected);
});

it.each([
  ['1ª série', 'série'],
  ['9° ano', 'ano'],
  ['Pré-Vestibular', 'ano'],
])('calls %s a %s', (name, kind) => {
  expect(getSchoolYearKindName(yearId(name))).toBe(kind);
});

it('knows nothing of an unknown school year', () => {
  expect([getYearName('?'), getSchoolYearTagColor('?'), getSchoolYearTagColor(multigradeSchoolYearId)]).toEqual([
    '',
    null,
    null,
  ]);
});

it.each([
  [[seventhYear, classA], undefined, '7° A'],
  [[classA, unit, seventhYear], null, '7° A Centro'],
  [[classA], undefined, 'A'],
  [[{ ...seventhYear, id: 'other', name: 'EJA' }, classA], undefined, 'EJA A'],
  [[seventhYear, undefined, classA], { name: '' }, '7° A'],
  [[seventhYear, classA], { name: 'Turma do sol' }, 'Turma do sol'],
])('names a class %#', (tags, group, name) => {
  expect(getStudentGroupShortName(tags, group)).toBe(name);
});

it('finds the units of some tags, or all of the organisation', () => {
  const other = { ...unit, id: 'v' };
  const tagsById = { a: classA, u: unit, v: other };
  expect(getUnitTags(tagsById, ['a', 'v', 'gone'])).toEqual([other]);
  expect(getUnitTags(tagsById)).toEqual([unit, other]);
});

it('tells the segments of the syllabi apart; mixed classes count in none', () => {
  const none = {
    hasChildSchool: false,
    hasFund1to5: false,
    hasFund6n7: false,
    hasFund8n9: false,
    hasHighSchool: false,
  };
  const syllabi = (...names: string[]) => names.map((name) => ({ schoolYearId: yearId(name) }));
  expect(getSchoolYearSegmentsFromSyllabi()).toEqual(none);
  expect(getSchoolYearSegmentsFromSyllabi(syllabi('Turmas Mistas - EFAI'))).toEqual(none);
  expect(getSchoolYearSegmentsFromSyllabi(syllabi('7° ano', '3ª série'))).toEqual({
    ...none,
    hasFund6n7: true,
    hasHighSchool: true,
  });
});
