/*
 * Pins the sizes and names derived from the table of school years, so that an added, lost or
 * regrouped row shows up.
 */
import * as years from './schoolYears';

// Of 22 years, leaving out the multigrade one gives 21, and leaving out all six special ones gives
// 16. The groups add up to 19, as three special years have none.
test('the lists of school years follow from their table', () => {
  const { orderedSchoolYearIds, schoolYearIdsBySegmentShortNames, specialSchoolYearIds, tagIdsYearName } = years;
  expect([orderedSchoolYearIds.length, years.orderedYearTagIds.length]).toEqual([22, 21]);
  expect(years.orderedYearTagIdsWithoutSpecial).toHaveLength(16);
  expect(specialSchoolYearIds.map((id) => tagIdsYearName[id])).toEqual([
    'Turmas Mistas - EI',
    'Turmas Mistas - EFAI',
    'Turmas Mistas - EFAF',
    'Pré-Vestibular',
    'Turmas Mistas - EM',
    'Turmas Multisseriadas',
  ]);
  expect(Object.values(schoolYearIdsBySegmentShortNames).map((ids) => ids.length)).toEqual([5, 5, 2, 2, 5]);
  expect(years.schoolYearSegmentIdByYearId[years.multigradeSchoolYearId]).toBe('');
  expect(Object.values(years.tagIdsYearNameWithoutSegment).filter((name) => name === 'Turmas Mistas')).toHaveLength(4);
});
