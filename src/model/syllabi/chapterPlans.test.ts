import type { SyllabusPeriod } from '@/model/records/syllabus';
import {
  getSyllabusAssociationsByChapterId,
  getSyllabusChapterNumber,
  withAddedChapterPlan,
  withChangedChapterPlan,
  withRemovedChapterPlan,
} from './chapterPlans';
import { getCurrentDuration } from './durations';
import { makeSyllabus } from './fixtures';

const date = new Date(2024, 4, 10);
const first: SyllabusPeriod = Object.freeze({
  chapterPlans: [
    { chapterId: 'c1', duration: 3, expectedCheckOutDate: date, expectedCheckOutDateByStudentGroupId: { a: date } },
    { chapterId: 'c2', duration: 2 },
  ],
});
const second: SyllabusPeriod = Object.freeze({ chapterPlans: [{ chapterId: 'c1' }] });
const syllabus = Object.freeze(makeSyllabus({ periods: [first, second] }));

it('changes plans in a copy and keeps untouched periods', () => {
  const added = withAddedChapterPlan(syllabus, 'c3', 0, 1);
  expect(added.periods).toEqual([first, { chapterPlans: [{ chapterId: 'c1' }, { chapterId: 'c3', duration: null }] }]);
  expect(added.periods[0]).toBe(first);
  expect(withAddedChapterPlan(syllabus, 'c3', 1, 2).periods).toEqual(syllabus.periods);

  const changed = withChangedChapterPlan(syllabus, 'c1', 7);
  expect(changed.periods[0]?.chapterPlans[0]).toStrictEqual({
    chapterId: 'c1',
    duration: 7,
    expectedCheckOutDate: date,
  });
  expect(getCurrentDuration(changed)).toBe(9);
  expect(getCurrentDuration(withChangedChapterPlan(syllabus, 'c1 1', 7))).toBe(12);

  const removed = withRemovedChapterPlan(syllabus, 'c2');
  expect(removed.periods[0]?.chapterPlans).toEqual([first.chapterPlans[0]]);
  expect(removed.periods[1]).toBe(second);
});

it('numbers a chapter by its first plan', () => {
  expect(['c1', 'c2', 'none'].map((id) => getSyllabusChapterNumber(syllabus, id))).toEqual([1, 2, 0]);
  const other = makeSyllabus({ id: 's2', periods: [second] });
  expect(getSyllabusAssociationsByChapterId([syllabus, other])).toEqual({ c1: ['s1', 's1', 's2'], c2: ['s1'] });
});
