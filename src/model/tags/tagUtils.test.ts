/*
 * Exercises the tag helpers together on the real table of school years: order of years, wording,
 * class names, tag combinations, units and segments. The sample tags are shared between cases,
 * which spread them into altered copies and leave the originals alone.
 */
import { getSchoolYearSegmentsFromSyllabi } from './schoolYearSegmentUtils';
import { multigradeSchoolYearId, yearTagIds } from './schoolYears';
import {
  generateTestIdFromTagCombinations,
  getTagCombinationGroupName,
  sortTagCombinationSelectionsByName,
} from './tagCombinations';
import { schoolClassTagKind, unitTagKind, yearTagKind } from './tagKinds';
import {
  areAdjacentSchoolYears,
  areSchoolYearsEqualOrSuccessive,
  getSchoolYearKindName,
  getSchoolYearTagColor,
  getStudentGroupShortName,
  getUnitTags,
  getYearName,
  getYearNameWithDefiniteArticle,
} from './tagUtils';

/**
 * Cases name years as the table does; a misspelt name would turn into an empty id rather than
 * raise an error.
 */
const yearId = (name: string) => yearTagIds[name] ?? '';
const seventhYear = { id: yearId('7° ano'), name: '7° ano', kindId: yearTagKind };
const classA = { id: 'a', name: 'A', kindId: schoolClassTagKind };
const unit = { id: 'u', name: 'Centro', kindId: unitTagKind };

// The two relations differ. The first has a direction, accepts the same year twice and passes from
// "9° ano" to "1ª série" over the mixed class between them. The second works both ways, rejects
// equal years and follows the table row by row, so "9° ano" is adjacent to that mixed class
// instead.
it.each([
  ['8° ano', '9° ano', true, true],
  ['9° ano', '8° ano', false, true],
  ['7° ano', '7° ano', true, false],
  ['7° ano', '9° ano', false, false],
  ['9° ano', '1ª série', true, false],
  ['9° ano', 'Turmas Mistas - EFAF', false, true],
  ['Turmas Mistas - EFAF', 'Infantil 2', true, false],
  ['1ª série', 'Turmas Mistas - EFAF', false, true],
  ['Pré-Vestibular', 'Turmas Mistas - EM', true, true],
  ['Turmas Multisseriadas', 'Infantil 2', true, false],
])('%s, then %s: equal or successive is %s, adjacent is %s', (first, second, isNext, isAdjacent) => {
  expect(areSchoolYearsEqualOrSuccessive(yearId(first), yearId(second))).toBe(isNext);
  expect(areAdjacentSchoolYears(yearId(first), yearId(second))).toBe(isAdjacent);
});

// "Pré-Vestibular" is of the high school segment and yet counts as "ano". The mixed class of EM is
// the one case here that gets no article.
it.each([
  ['1ª série', 'série', 'a 1ª série'],
  ['9° ano', 'ano', 'o 9° ano'],
  ['Pré-Vestibular', 'ano', 'o Pré-Vestibular'],
  ['Turmas Mistas - EI', 'ano', 'o Turmas Mistas - EI'],
  ['Turmas Mistas - EM', 'ano', 'Turmas Mistas - EM'],
])('calls %s a %s, and speaks of "%s"', (name, kind, withArticle) => {
  expect([getSchoolYearKindName(yearId(name)), getYearNameWithDefiniteArticle(yearId(name))]).toEqual([
    kind,
    withArticle,
  ]);
});

// The multigrade year is in the table but has no colour, so it gives null just like an unknown id.
it('knows nothing of an unknown school year', () => {
  expect([getYearName('?'), getSchoolYearTagColor('?'), getSchoolYearTagColor(multigradeSchoolYearId)]).toEqual([
    '',
    null,
    null,
  ]);
});

// Whatever the order of the tags, the name runs year, class, unit. A year tag with an unknown id
// shows its own name, "EJA". Undefined tags are skipped, and a group's own name replaces all this
// unless it is empty.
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

it('names, sorts and marks classes by their tags of each kind', () => {
  const classB = { ...classA, id: 'b', name: 'B' };
  // Names follow the order of the keys, so the unit comes first here; `Ano` is left out wherever
  // it stands.
  const full = { Unidade: [unit], Ano: [seventhYear], Turma: [classA, classB] };
  expect([full, { Ano: [seventhYear] }].map(getTagCombinationGroupName)).toEqual(['Centro A B', '']);
  // Just the first tag of each kind counts, hence b and not a.
  expect(generateTestIdFromTagCombinations({ Ano: [seventhYear], Turma: [classB, classA] })).toBe(
    `${seventhYear.id}-b`,
  );
  // The accent tests the locale comparison: by plain character codes "Á" would come after "B".
  const selections = ['B', 'Á', 'A'].map((name) => ({
    tagCombinationByKindName: { Ano: [seventhYear], Turma: [{ ...classA, name }] },
  }));
  // `toBe` compares identity: the function must return the very list it was given, which the next
  // check then reads in its new order.
  expect(sortTagCombinationSelectionsByName(selections)).toBe(selections);
  expect(selections.map((one) => getTagCombinationGroupName(one.tagCombinationByKindName))).toEqual(['A', 'Á', 'B']);
});

it('finds the units of some tags, or all of the organisation', () => {
  const other = { ...unit, id: 'v' };
  const tagsById = { a: classA, u: unit, v: other };
  // The class tag a is no unit and "gone" has no tag, so both are passed over without an error.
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
  // This mixed year has no group in the table. Those of EI and EM do have one, so they would set
  // their flags.
  expect(getSchoolYearSegmentsFromSyllabi(syllabi('Turmas Mistas - EFAI'))).toEqual(none);
  expect(getSchoolYearSegmentsFromSyllabi(syllabi('7° ano', '3ª série'))).toEqual({
    ...none,
    hasFund6n7: true,
    hasHighSchool: true,
  });
});
