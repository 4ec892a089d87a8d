import { boxTypes } from '../../../school/content/boxTypes';
import type { Cell } from '../records/chapter';
import { ContentBoxTypes, getBoxClientType, getBoxheaderTextLines, getBoxName } from './contentBoxTypes';
import { getContentRestrictions } from './contentRestrictions';

test('phones know every kind of box that books hold', () => {
  expect(new Set(Object.values(ContentBoxTypes))).toEqual(boxTypes);
  expect(['section_title', 'keep_an_eye_map_v2', 'extra_activity'].map(getBoxClientType)).toEqual([
    'SectionTitle',
    'KeepAnEyeMapV2',
    undefined,
  ]);
});

test('a box is named by its family alone', () => {
  expect(getBoxName('extra_activity', 'exercisesV2')).toBe('Atividade Extra');
  expect(getBoxheaderTextLines('chapter_summary', 'sections')).toEqual(['Neste capítulo,', 'estudamos...']);
  expect(getBoxheaderTextLines('happened', 'sections')).toEqual([]);
  for (const type of ['teacher_tip', 'constructor']) {
    expect(() => getBoxName(type, 'smallBoxes')).toThrow(`${type} is not present in category smallBoxes`);
  }
});

const cells = (...types: string[]) => types.map((type) => ({ id: type, type }) as Cell);

test.each([
  // The box, its cells, whether it is hidden from students, and whether from teachers.
  ['teacher_tip', ['TextCell'], true, false],
  ['basic', ['TeacherTipCell', 'TeacherExclusiveKahootCell'], true, false],
  ['basic', ['TeacherTipCell', 'TextCell'], false, false],
  ['basic', [], true, true],
])('%s with %j is hidden from students: %s, from teachers: %s', (type, types, fromStudents, fromTeachers) => {
  const box = { type, cells: cells(...types) };
  expect(['student', 'teacher', 'constructor', null].map((role) => getContentRestrictions(role).box(box))).toEqual([
    fromStudents,
    fromTeachers,
    fromTeachers,
    fromTeachers,
  ]);
});
