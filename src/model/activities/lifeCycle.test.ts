import { getRunTime } from '@/common/getTick';
import type { Activity } from '@/model/records/activity';
import {
  canAccessActivityAfterDeadline,
  getAccessConfigurationText,
  hasExamStartedInAnotherSession,
  showFeedbacksAfterDeadline,
  showSolutionsAfterDeadline,
} from './access';
import { shouldExamCardNotBeInteractable, shouldNonExamCardNotBeInteractable } from './cardPress';
import { makeActivity, makeExercise } from './fixtures';
import { getActivityStatusForStudent, getLifeCycleStatus } from './lifeCycle';
import {
  createEmptyActivity,
  createEmptyAssignment,
  createEmptyHomework,
  getSuggestedAnswerKindFor,
} from './newActivity';
import {
  type ActivityProgress,
  getActivityStatusSnapshot,
  getEndDateForStudent,
  readActivityClock,
} from './statusClock';

const past = new Date('2024-03-01T08:00:00');
const future = new Date('2024-03-09T08:00:00');
const aMinuteAgo = getRunTime() - 60_000;

beforeEach(() => jest.useFakeTimers({ now: new Date('2024-03-04T08:00:00') }));
afterEach(() => jest.useRealTimers());

test.each<[string, string, Partial<Activity>]>([
  ['a draft stays one', 'draft', { isDraft: true, startDate: past, endDate: past }],
  ['printed', 'offline', { googleDriveUri: 'https://drive' }],
  ['exported with dates', 'open', { googleDriveUri: 'https://drive', startDate: past }],
  ['without dates', 'scheduled', {}],
  ['before its start', 'scheduled', { startDate: future, endDate: future }],
  ['ended by the service before its date', 'closed', { startDate: past, endDate: future, hasExceededDeadline: true }],
  ['without an end', 'open', { startDate: past, hasExceededDeadline: true }],
])('%s: %s', (_, status, fields) => {
  expect(getLifeCycleStatus(makeActivity(fields))).toBe(status);
});

test.each<[string, string, Partial<Activity>]>([
  ['to come', 'scheduled', { startDate: past, secondsToStartDate: 60 }],
  ['begun meanwhile', 'open', { startDate: future, secondsToStartDate: 59, countedAt: new Date(aMinuteAgo) }],
  ['going on', 'open', { startDate: past, secondsToStartDate: 0, endDate: past, secondsToEndDate: 60 }],
  ['over meanwhile', 'closed', { endDate: future, secondsToEndDate: 59, countedAt: new Date(aMinuteAgo) }],
])('%s by the count of the school, whatever zone the device is in: %s', (_, status, fields) => {
  expect(getLifeCycleStatus(makeActivity({ countedAt: new Date(getRunTime()), ...fields }))).toBe(status);
});

test('a student sees one status for each state', () => {
  expect([
    getActivityStatusForStudent('open', true, true),
    getActivityStatusForStudent('open', true),
    getActivityStatusForStudent('closed', false, false, true),
    getActivityStatusForStudent('closed', true),
    getActivityStatusForStudent('closed', true, true, true),
    getActivityStatusForStudent('scheduled', true),
  ]).toEqual([
    'open-in-progress',
    'open-delivered',
    'closed-not-delivered',
    'closed-delivered-not-graded',
    'closed-delivered-graded',
    'scheduled',
  ]);
  expect(() => getActivityStatusForStudent('draft')).toThrow("Students shouldn't be able to access draft activities.");
});

test.each([
  ['no_access', false, false, false],
  ['answers_only', true, false, false],
  ['answers_and_solutions', true, true, false],
  ['full_access', true, true, true],
  [null, true, false, false],
] as const)('after the deadline %s opens answers: %s, solutions: %s, grades: %s', (accessConfiguration, ...shown) => {
  const rules = [canAccessActivityAfterDeadline, showSolutionsAfterDeadline, showFeedbacksAfterDeadline];
  expect(rules.map((rule) => rule({ accessConfiguration }))).toEqual(shown);
});

test('the access text speaks to its reader', () => {
  expect(getAccessConfigurationText('answers_only')?.title).toBe('Veja suas próprias respostas');
  expect(getAccessConfigurationText('answers_only', true, true)?.title).toBe('Estudantes podem ver suas respostas');
  expect(getAccessConfigurationText('no_access')).toBeUndefined();
  expect(getAccessConfigurationText('full_access', null)?.title).toContain('somente a participação');
});

test('an exam is another session’s only when both sessions are known', () => {
  const startedIn = (activeSessionId: string | null) => makeActivity({ deliveryStatus: { activeSessionId } });
  expect(hasExamStartedInAnotherSession(startedIn('phone'), 'tablet')).toBe(true);
  expect(hasExamStartedInAnotherSession(startedIn('phone'), 'phone')).toBe(false);
  expect(hasExamStartedInAnotherSession(startedIn(''), 'tablet')).toBe(false);
  expect(hasExamStartedInAnotherSession(startedIn('phone'), null)).toBe(false);
  expect(hasExamStartedInAnotherSession(makeActivity(), 'tablet')).toBe(false);
});

test('new activities begin with the settings of their type', () => {
  const start = { authorId: 'teacher', syllabusId: 'syllabus', title: '' };
  const exam = createEmptyActivity({ ...start, type: 'exam' });
  const homework = createEmptyHomework({ ...start, chapterId: 'chapter' });

  expect(exam).toMatchObject({ accessConfiguration: 'answers_only', isGraded: true, chapterIds: [] });
  expect(createEmptyActivity({ ...start, type: 'homework' }).isGraded).toBeNull();
  expect(homework).toMatchObject({ accessConfiguration: 'full_access', isGraded: true, chapterIds: ['chapter'] });
  expect(homework.id).not.toBe(exam.id);
  expect(createEmptyAssignment(start)).toMatchObject({ type: 'assignment', exerciseIds: ['0'], answerKind: 'text' });
});

test('the suggested way to answer follows the questions', () => {
  expect(getSuggestedAnswerKindFor(makeExercise('one', 'MultipleChoice', 'MultipleChoice'))).toBeNull();
  expect(getSuggestedAnswerKindFor(makeExercise('one', 'Drawing', 'Drawing'))).toBe('drawing');
  expect(getSuggestedAnswerKindFor(makeExercise('one', 'Drawing', 'MultipleChoice'))).toBe('text');
});

describe('the status clock', () => {
  const exam = makeActivity({
    type: 'exam',
    secondsToStartDate: 10,
    secondsToEndDate: 60,
    accessConfiguration: 'full_access',
    gradableQuestionCount: 2,
    gradedQuestionCount: 2,
  });
  const begun: ActivityProgress = {
    hasBeenStarted: true,
    hasBeenSubmitted: false,
    hasBeenClosed: false,
    isActivityInProgress: true,
  };

  it.each([
    ['before the first reading', 5_000, null, false, false],
    ['without the moment of the fetch', undefined, 900_000, false, false],
    ['a moment before the start', 5_000, 14_999, false, false],
    ['at the start', 5_000, 15_000, true, false],
    ['at the end', 5_000, 65_000, true, true],
  ])('%s', (_, fetchTick, tick, hasActivityStarted, hasActivityEnded) => {
    expect(readActivityClock(exam, fetchTick, tick)).toEqual({
      hasActivityStarted,
      hasActivityEnded,
      areSolutionsAvailable: hasActivityEnded,
    });
  });

  it('ignores the date of the device', () => {
    jest.setSystemTime(new Date('2030-01-01'));
    expect(readActivityClock(makeActivity({ ...exam, startDate: past, endDate: past }), 5_000, 5_000)).toMatchObject({
      hasActivityStarted: false,
      hasActivityEnded: false,
    });
  });

  it('closes no door over a missing value', () => {
    const { secondsToStartDate: _, secondsToEndDate: __, ...untimed } = exam;
    expect(readActivityClock(untimed, 5_000, 900_000)).toMatchObject({
      hasActivityStarted: true,
      hasActivityEnded: false,
    });
  });

  it('counts an exam that was begun as handed in once it is closed, and homework not', () => {
    const at = (tick: number, progress = begun) =>
      getActivityStatusSnapshot(exam, readActivityClock(exam, 1, tick), progress);

    expect(at(20_001).activityStatusForStudent).toBe('open-in-progress');
    expect(at(60_001).activityStatusForStudent).toBe('closed-delivered-graded');
    expect(at(60_001, { ...begun, hasBeenStarted: false }).activityStatusForStudent).toBe('closed-not-delivered');
    expect(at(20_001, { ...begun, hasBeenClosed: true })).toMatchObject({
      activityLifeCycleStatus: 'closed',
      areSolutionsAvailable: false,
      hasBeenSubmitted: true,
      isClosedForStudent: true,
    });
    const homework = { ...exam, type: 'homework' } as const;
    expect(getActivityStatusSnapshot(homework, readActivityClock(exam, 1, 60_001), begun).hasBeenSubmitted).toBe(false);
  });

  it('calls no exam graded whose questions the school has not counted', () => {
    const uncounted = { ...exam, gradableQuestionCount: undefined, gradedQuestionCount: undefined };
    expect(getActivityStatusSnapshot(uncounted, readActivityClock(exam, 1, 60_001), begun).isGraded).toBe(false);
  });

  it('names the day of the hand-in while it is open, and that of the end after it', () => {
    const [finishedAt, closedAt] = [past, new Date('2024-03-02T08:00:00')];
    const activity = makeActivity({ endDate: future, deliveryStatus: { finishedAt, closedAt } });
    const dayWhen = (hasActivityEnded: boolean, isClosedForStudent: boolean) =>
      getEndDateForStudent(activity, { hasActivityEnded, isClosedForStudent });
    expect([dayWhen(false, false), dayWhen(false, true), dayWhen(true, true)]).toEqual([finishedAt, closedAt, future]);
  });
});

const notStarted = { hasActivityStarted: false, hasActivityEnded: false, isClosedForStudent: false };
const open = { ...notStarted, hasActivityStarted: true };
const closedEarly = { ...open, isClosedForStudent: true };
const ended = { ...closedEarly, hasActivityEnded: true };

test.each([
  ['not started', notStarted, false, true, 'inert', 'inert'],
  ['open, not delivered', open, false, true, 'active', 'active'],
  ['open, delivered', open, true, true, 'inert', 'active'],
  ['ended', ended, true, true, 'active', 'active'],
  ['ended without access', ended, true, false, 'inert', 'inert'],
  ['closed early without access', closedEarly, false, false, 'inert', 'active'],
])('%s', (_, clock, hasBeenSubmitted, canAccessActivityAfterDeadline, exam, other) => {
  const state = { ...clock, hasBeenSubmitted, canAccessActivityAfterDeadline };
  const say = (isInert: boolean) => (isInert ? 'inert' : 'active');
  expect(say(shouldExamCardNotBeInteractable(state))).toBe(exam);
  expect(say(shouldNonExamCardNotBeInteractable(state))).toBe(other);
});
