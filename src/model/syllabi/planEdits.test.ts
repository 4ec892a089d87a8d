import { makeSyllabus } from './fixtures';
import { getLastingEdits, isSamePlan, type PlanEdit, withPlanEdits } from './planEdits';

/** "a3 b | c" is a plan of two periods, in which "a" has three lessons and the others no number yet. */
const read = (text: string) =>
  makeSyllabus({
    periods: text.split('|').map((period) => ({
      chapterPlans: (period.match(/\S+/g) ?? []).map(([chapterId = '', ...digits]) => ({
        chapterId,
        duration: digits.length > 0 ? Number(digits.join('')) : null,
      })),
    })),
  });
const write = ({ periods }: ReturnType<typeof read>) =>
  periods
    .map(({ chapterPlans }) => chapterPlans.map(({ chapterId, duration }) => `${chapterId}${duration ?? ''}`).join(' '))
    .join(' | ');

const add = (chapterId: string, period: number): PlanEdit => ({ kind: 'add', chapterId, duration: 4, period });
const remove = (plan: string, left = 0): PlanEdit => ({
  ...{ kind: 'remove', plan, left },
  chapterId: plan.charAt(0),
});
const change = (plan: string, duration: number): PlanEdit => ({ kind: 'change duration', plan, duration });
const move = (plan: string, period: number, ...followers: string[]): PlanEdit => ({
  kind: 'move',
  plan,
  period,
  followers,
});

test.each<[string, string, PlanEdit[], string]>([
  ['adds at the end of a period', 'a | b', [add('c', 0)], 'a c4 | b'],
  ['adds nothing twice', 'a | c7', [add('c', 0)], 'a | c7'],
  ['adds to the last period when there are fewer now', 'a | b', [add('c', 3)], 'a | b c4'],
  ['removes, and adds anew', 'a3 b | ', [remove('a'), add('a', 1)], 'b | a4'],
  ['changes a number', 'a b', [change('b', 2)], 'a b2'],
  ['changes one of two plans of a chapter', 'a3 | a5', [change('a 1', 2)], 'a3 | a2'],
  ['removes one of two plans of a chapter, also when done twice', 'a3 | a5', [remove('a', 1), remove('a', 1)], ' | a5'],
  ['leaves in peace what a colleague has removed', 'a', [remove('b'), change('b', 2), move('b', 0, 'a')], 'a'],
  ['moves before the next chapter', 'a b | c d', [move('a', 1, 'd')], 'b | c a d'],
  ['moves to the end', 'a b | c', [move('a', 0)], 'b a | c'],
  ['moves before whichever follower is still there', 'a | b d', [move('a', 1, 'c', 'd')], ' | b a d'],
  ['moves one of two plans of a chapter', 'a3 b | a5', [move('a 1', 0, 'b')], 'a3 a5 b | '],
])('%s', (_, before, edits, after) => {
  const plan = read(before);
  expect(write(withPlanEdits(plan, edits))).toBe(after);
});

test('what was taken back is no step, so that a colleague may have changed it', () => {
  const edits = [change('a', 5), move('b', 1, 'c'), change('a', 3), change('c', 2), remove('d'), move('b', 0)];
  expect(getLastingEdits(read('a3 b | c d'), edits)).toEqual([remove('d'), change('c', 2)]);
});

test.each<[string, PlanEdit[], string]>([
  ['b c d a | ', [move('a', 0, 'b', 'c', 'd'), move('b', 0)], 'a c d b | '],
  ['a b | ', [remove('a'), add('a', 0), add('c', 0)], 'b a4 c4 | '],
])('the steps of a plan change nothing more once the school has them: %s', (before, edits, after) => {
  const lasting = getLastingEdits(read(before), edits);
  const saved = withPlanEdits(read(before), lasting);
  expect([write(saved), write(withPlanEdits(saved, lasting))]).toEqual([after, after]);
  expect(getLastingEdits(saved, lasting)).toEqual([]);
});

test('dates make no other plan; chapters, order, periods and numbers do', () => {
  const plan = read('a3 b | c');
  const dated = makeSyllabus({
    periods: plan.periods.map(({ chapterPlans }) => ({
      chapterPlans: chapterPlans.map((one) => ({ ...one, expectedCheckOutDate: new Date() })),
    })),
  });
  expect(isSamePlan(plan, dated)).toBe(true);
  expect(['a3 b', 'b a3 | c', 'a3 | b c', 'a4 b | c'].filter((text) => isSamePlan(plan, read(text)))).toEqual([]);
});
