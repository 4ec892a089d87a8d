import { yearTagIds } from '@/model/tags/schoolYears';
import {
  countChaptersSuggestedForNextYears,
  countChaptersSuggestedForPreviousYears,
  getExpectedDuration,
  hasPlanningWarnings,
} from './durations';

const [sixth = '', seventh = '', eighth = ''] = ['6° ano', '7° ano', '8° ano'].map((name) => yearTagIds[name]);
const plannedWeek = { plannedWeeksBySegmentId: { '5bf5b4a74b155808a05cbee0': 40 } };

it.each([
  [{ year: 2024, weeklyClasses: 5 }, plannedWeek, 200],
  [{ year: 2022, weeklyClasses: null, expectedDuration: 80 }, plannedWeek, 80],
  [{ year: 2022, weeklyClasses: 5, expectedDuration: 80 }, undefined, 80],
  [{ year: 2023, weeklyClasses: 5, expectedDuration: 80 }, undefined, undefined],
])('expects of %j', (syllabus, week, expected) => {
  expect(getExpectedDuration({ schoolYearId: seventh, ...syllabus }, week)).toBe(expected);
});

it.each([
  [30, 30, 'EF', false],
  [30, 31, 'EF', true],
  [undefined, 31, 'EF', false],
  [30, 30, undefined, true],
])(
  'warns: expected %s, planned %s, a chapter of segment %s: %s',
  (expectedDuration, actualDuration, segment, warns) => {
    const row = { chapterDescription: { schoolYearSegmentId: segment } };
    const planning = { expectedDuration, actualDuration, periodsWithChapters: [[], [row]] };
    expect(hasPlanningWarnings({ ...planning, syllabusSegment: { id: 'EF' } })).toBe(warns);
    expect(hasPlanningWarnings({ ...planning, actualDuration: 0, syllabusSegment: undefined })).toBe(false);
  },
);

it('counts chapters that are suggested for other years', () => {
  const plan = (chapterId: string) => ({ chapterId });
  const suggestions = {
    periods: [{ chapterPlans: ['a', 'b', 'b'].map(plan) }, { chapterPlans: ['c', 'd', 'unknown'].map(plan) }],
    schoolYearIdByChapterId: { a: sixth, b: eighth, c: seventh, d: 'no year' },
    syllabusSchoolYearId: seventh,
  };
  expect(countChaptersSuggestedForPreviousYears(suggestions)).toBe(2);
  expect(countChaptersSuggestedForNextYears(suggestions)).toBe(2);
});
