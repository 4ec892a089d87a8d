import { getQuestionGrade, getQuestionGradeAverage, getQuestionGradeText } from './grades';
import { normalizePoints } from './normalizePoints';

test.each([
  [0, undefined, '0'],
  [1, undefined, '1,0'],
  [2.25, undefined, '2,25'],
  [2.456, undefined, '2,46'],
  [0.001, undefined, '0,0'],
  [1.5, 3, '1,500'],
  [1.5, 0, '1,5'],
])('%d points with %s decimals read %s', (points, decimals, text) => {
  expect(normalizePoints(points, decimals)).toBe(text);
});

test('points that are no number are an error', () => {
  for (const points of [Number.NaN, '1.5' as never, undefined as never]) {
    expect(() => normalizePoints(points)).toThrow('Points cannot be NaN!');
  }
});

const right = { choiceId: 'b' };
const blank = { choiceId: null };

test.each<[string, number | null, Parameters<typeof getQuestionGrade>]>([
  ['a right choice', 2, [right, null, 'b', true, 2]],
  ['a wrong choice, whatever the teacher says', 0, [{ choiceId: 'a' }, { grade: '100' }, 'b', true, 2]],
  ['a choice without a known correct one', null, [right, null, null, true]],
  ['a blank choice without a known correct one', null, [blank, null, null, true]],
  ['a graded essay', 0.75, [blank, { grade: '75%' }, null, false]],
  ['an essay graded zero', 0, [blank, { grade: '0' }, null, false]],
  ['an essay that waits for its grade', null, [blank, { grade: null }, null, false]],
  ['no answer', 0, [null, null, null, false]],
])('%s is worth %s', (_, grade, args) => {
  expect(getQuestionGrade(...args)).toBe(grade);
});

test.each<[string, Parameters<typeof getQuestionGradeText>]>([
  ['___/2,0', [null, 2]],
  ['___', [Number.NaN]],
  ['Sem nota', [null, 2, { ungradedText: 'Sem nota' }]],
  ['75%', [0.75]],
  ['05%', [0.05, 0]],
  ['1,0/2,0', [1, 2]],
  ['1,0 de 2,0', [1, 2, { separatorText: ' de ' }]],
  ['1,0', [1, 2, { omitMaxGrade: true }]],
])('%s is the text of the grade %j', (text, args) => {
  expect(getQuestionGradeText(...args)).toBe(text);
});

test('the average of a question waits for its first grade', () => {
  expect(getQuestionGradeAverage({ questionGradeSum: 0, gradedQuestionCount: 0 })).toBeNull();
  expect(getQuestionGradeAverage({ questionGradeSum: 1.5, gradedQuestionCount: 2 })).toBe(0.75);
});
