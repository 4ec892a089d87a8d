import type { ActivityAnswerRecord } from '@/model/models/ActivityAnswer';
import type { Activity } from '@/model/records/activity';
import { makeActivity, makeAnswer, makeDeliveryStatus } from './fixtures';
import {
  type AnswerState,
  activityInProgress,
  areActivityExercisesAndAnswersMatching,
  getSubmittedHomeworks,
  getUnansweredHomeworksDueNextBusinessDay,
  getUnsubmittedHomeworks,
  hasBeenSubmitted,
  hasStartedActivity,
  hasUnsubmittedAnswers,
  isDueByNextBusinessDay,
} from './studentDelivery';

const user = { membershipId: 'ana' };
const nothingGiven: AnswerState = { activityStatus: [], answers: {}, user };
const today = new Date();

/** The student's answers on the device, one for each exercise that is named. */
const given = (answers: Record<string, Partial<ActivityAnswerRecord>>): AnswerState => ({
  ...nothingGiven,
  answers: {
    activity: {
      ana: Object.fromEntries(Object.entries(answers).map(([id, fields]) => [id, [makeAnswer(id, fields)]])),
      bia: { one: [makeAnswer('one', { memberId: 'bia' })], two: [makeAnswer('two', { memberId: 'bia' })] },
    },
  },
});

const sent = { isFinal: true };
const unsent = { needsSync: true, isFinal: false };
const saved = { isFinal: false };

test.each<[string, boolean, AnswerState, Partial<Activity>]>([
  ['handed in on this device', true, { ...nothingGiven, activityStatus: ['activity'] }, {}],
  [
    'finished for the service',
    true,
    given({ one: unsent }),
    { deliveryStatus: makeDeliveryStatus({ finishedAt: today }) },
  ],
  ['only begun for the service', false, given({ one: sent, two: sent }), { deliveryStatus: makeDeliveryStatus() }],
  ['nothing given', false, nothingGiven, {}],
  ['all sent', true, given({ one: sent, two: { isFinal: null } }), {}],
  ['one exercise without answer', false, given({ one: sent }), {}],
  ['one not final', false, given({ one: sent, two: saved }), {}],
  ['one not final after the deadline', true, given({ one: sent, two: saved }), { hasExceededDeadline: true }],
  ['one unsent after the deadline', false, given({ one: sent, two: unsent }), { hasExceededDeadline: true }],
  ['an assignment sent', true, given({ 0: sent }), { type: 'assignment' }],
  ['an assignment unsent', false, given({ 0: unsent }), { type: 'assignment' }],
])('%s: submitted is %s', (_, isSubmitted, state, fields) => {
  expect(hasBeenSubmitted(state, makeActivity(fields))).toBe(isSubmitted);
});

test('an activity has started with a date of the service or an answer of the student', () => {
  const begun = makeActivity({ deliveryStatus: makeDeliveryStatus({ startedAt: today }) });
  expect(hasStartedActivity(nothingGiven, begun)).toBe(true);
  expect(hasStartedActivity(given({ one: saved }), makeActivity({ deliveryStatus: makeDeliveryStatus() }))).toBe(true);
  expect(hasStartedActivity(nothingGiven, makeActivity({ deliveryStatus: {} }))).toBe(false);
});

test('an activity is in progress from the first answer to the end', () => {
  const begun = { deliveryStatus: makeDeliveryStatus({ startedAt: today }) };
  const closed = { deliveryStatus: makeDeliveryStatus({ startedAt: today, closedAt: today }) };

  expect(hasUnsubmittedAnswers(given({ one: sent, two: unsent }), makeActivity())).toBe(true);
  expect(hasUnsubmittedAnswers(given({ one: sent, other: unsent }), makeActivity())).toBe(false);
  expect(activityInProgress(given({ one: unsent }), makeActivity())).toBe(true);
  expect(activityInProgress(given({ one: unsent }), makeActivity({ hasExceededDeadline: true }))).toBe(false);
  expect(activityInProgress(nothingGiven, makeActivity(begun))).toBe(true);
  expect(activityInProgress(nothingGiven, makeActivity(closed))).toBe(false);
});

test('an exam that closed after its start counts as submitted, homework does not', () => {
  const deliveryStatus = makeDeliveryStatus({ startedAt: today, closedAt: today });
  const exam = makeActivity({ type: 'exam', deliveryStatus });
  const homework = makeActivity({ deliveryStatus });

  expect(getSubmittedHomeworks(nothingGiven, [exam, homework])).toEqual([exam]);
  expect(getUnsubmittedHomeworks(nothingGiven, [exam, homework])).toEqual([homework]);
});

describe('due by the next business day', () => {
  afterEach(() => jest.useRealTimers());

  // 1 March 2024 was a Friday.
  it.each([
    ['Friday evening', 1, [1, 2, 3, 4]],
    ['Saturday evening', 2, [2, 3, 4]],
    ['Monday evening', 4, [4, 5]],
  ])('on %s', (_, day, dueDays) => {
    jest.useFakeTimers({ now: new Date(2024, 2, day, 22) });
    const ending = (end: number) => makeActivity({ endDate: new Date(2024, 2, end, 8) });
    expect([1, 2, 3, 4, 5, 6].filter((end) => isDueByNextBusinessDay(ending(end)))).toEqual(dueDays);
    expect(isDueByNextBusinessDay(makeActivity())).toBe(false);
  });

  it('are told to the student while they are open and unanswered', () => {
    jest.useFakeTimers({ now: new Date(2024, 2, 4, 12) });
    const due = makeActivity({ startDate: new Date(2024, 2, 1), endDate: new Date(2024, 2, 5) });
    const activities = [
      due,
      { ...due, id: 'delivered' },
      { ...due, hasExceededDeadline: true },
      { ...due, startDate: new Date(2024, 2, 5) },
      { ...due, endDate: new Date(2024, 2, 8) },
    ];
    const state = { ...nothingGiven, activityStatus: ['delivered'] };
    expect(getUnansweredHomeworksDueNextBusinessDay(state, activities)).toEqual([due]);
  });
});

test.each([
  [true, { one: ['one', 'one'], two: ['two'] }],
  [false, { one: ['one'] }],
  [false, { one: ['one'], two: ['two'], other: ['other'] }],
  [false, { one: ['one'], two: [] }],
])('it is %s that these answers fit the activity: %j', (isMatching, exerciseIds) => {
  const answers = Object.fromEntries(
    Object.entries(exerciseIds).map(([id, ids]) => [id, ids.map((exerciseId) => makeAnswer(exerciseId))]),
  );
  expect(areActivityExercisesAndAnswersMatching(makeActivity(), answers)).toBe(isMatching);
});
