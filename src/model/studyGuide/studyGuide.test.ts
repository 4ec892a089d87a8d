/** @jest-environment ./scripts/jest/timeZones.js */
import type { StudyGuideReport, StudyPlanActivity } from '@/model/records/materials';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import { getActivityTitle, getSyllabusAndChapterNames } from './activityTitle';
import { getCompletionStats, isBasicTrainingFinished } from './completion';
import { openStudyGuide } from './joinWeek';
import { getWeekLabel } from './weekLabel';

declare const setTimeZone: (zone: string) => void;

const syllabi = [
  makeSyllabus({
    id: 's',
    title: 'Biologia',
    collectionId: 'k',
    periods: [{ chapterPlans: [{ chapterId: 'c1' }] }, { chapterPlans: [{ chapterId: 'c2' }, { chapterId: 'gone' }] }],
  }),
];
const collections = {
  k: {
    chapterDescriptions: [
      { id: 'c1', title: 'Células' },
      { id: 'c2', title: 'Ler [hoje] e amanhã' },
      { id: 'c3', title: 'Fora do plano' },
    ],
  },
};

test.each([
  ['c1', 's', '[Biologia] Cap. 01 - Células', 'Cap. 01 - Células'],
  ['c2', 's', '[Biologia] Cap. 02 - Ler [hoje] e amanhã', 'Cap. 02 - Ler [hoje'],
  ['c3', 's', null, ''],
  ['gone', 's', null, ''],
  ['c1', 'gone', null, ''],
])('chapter %s of syllabus %s is called %s', (chapterId, syllabusId, title, chapterName) => {
  expect(getActivityTitle(chapterId, syllabusId, syllabi, collections)).toBe(title);
  if (title) expect(getSyllabusAndChapterNames(title)).toEqual({ syllabusName: 'Biologia', chapterName });
});

const step = (activityId: string, fields: Partial<StudyPlanActivity> = {}): StudyPlanActivity => ({
  activityId,
  chapterId: 'c1',
  syllabusId: 's',
  isBasicTraining: true,
  type: 'read_chapter',
  isMarkedAsDone: false,
  ...fields,
});
const report: StudyGuideReport = {
  weekStartDate: '2026-05-04',
  weekEndDate: '2026-05-10',
  weeklyDeliveryRate: { level: null, value: null },
  weeklyGradeAverage: { level: null, value: null },
  chapterPerformances: [
    { chapterId: 'c1', syllabusId: 's', gradeLevel: 'low', deliveryRateLevel: 'high' },
    { chapterId: 'c2', syllabusId: 's', gradeLevel: null, deliveryRateLevel: 'high' },
    { chapterId: 'c2', syllabusId: 's', gradeLevel: 'superb' as never },
    { chapterId: 'gone', syllabusId: 's', gradeLevel: 'low' },
  ],
  studyPlan: {
    id: 'p',
    startDate: '',
    endDate: '',
    activitiesByWeekDay: {
      1: [step('a'), step('b', { type: 'dance' }), step('c', { chapterId: 'gone' })],
      2: [step('d', { isBasicTraining: false })],
      3: [step('e', { syllabusId: 'gone' })],
    },
  },
  isPossibleToCreateStudyPlan: true,
};

const joinWeek = (week: StudyGuideReport) => openStudyGuide([week], syllabi, collections).addChapterTitles(week);

test('a week shows what can be opened, and a step that is marked changes no other day', () => {
  const { chaptersByLevel, studyPlan } = joinWeek(report);
  expect(chaptersByLevel).toMatchObject({ low: [{ chapterId: 'c1' }], medium: [], high: [] });
  expect(studyPlan?.activitiesByWeekDay).toMatchObject({
    1: [{ activityId: 'a', kind: 'basic' }],
    2: [{ activityId: 'd', kind: 'complementary' }],
    3: [],
  });

  const days = report.studyPlan?.activitiesByWeekDay ?? {};
  const marked = { ...report.studyPlan, activitiesByWeekDay: { ...days, 1: [step('a', { isMarkedAsDone: true })] } };
  const after = joinWeek({ ...report, studyPlan: marked as never }).studyPlan;
  expect(after?.activitiesByWeekDay[1]).toMatchObject([{ isMarkedAsDone: true }]);
  expect(after?.activitiesByWeekDay[2]).toBe(studyPlan?.activitiesByWeekDay[2]);
});

const [basic, extra] = [{ kind: 'basic' as const }, { kind: 'complementary' as const }];
const [done, open] = [{ isMarkedAsDone: true }, { isMarkedAsDone: false }];
test.each([
  [[], [0, 0, 0, 0], false],
  [
    [
      { ...basic, ...done },
      { ...basic, ...open },
    ],
    [1, 2, 0, 0],
    false,
  ],
  [
    [
      { ...basic, ...done },
      { ...extra, ...open },
    ],
    [1, 1, 0, 1],
    true,
  ],
  [[{ ...extra, ...open }], [0, 0, 0, 1], true],
])('steps %j are counted', (steps, counts, isFinished) => {
  const stats = getCompletionStats(steps);
  const { basic: minimum, complementary: more } = stats;
  expect([minimum.completed, minimum.total, more.completed, more.total]).toEqual(counts);
  expect(isBasicTrainingFinished(steps)).toBe(isFinished);
});

test.each([
  ['America/Sao_Paulo', 180],
  ['America/Rio_Branco', 300],
  ['Europe/Lisbon', -60],
])('in %s a week has the days that the school has sent', (zone, minutesBehindUtc) => {
  setTimeZone(zone);
  expect(new Date('2026-05-12').getTimezoneOffset()).toBe(minutesBehindUtc);
  expect(getWeekLabel(report)).toBe('04/05 a 10/05');
  expect(getWeekLabel({ weekStartDate: '2026-12-28T00:00:00Z', weekEndDate: '2027-01-03T23:59:59Z' })).toBe(
    '28/12 a 03/01',
  );
});
