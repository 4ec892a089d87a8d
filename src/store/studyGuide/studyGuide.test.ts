import type { StudyGuideReport, StudyPlan, StudyPlanActivity } from '@/model/records/materials';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

const syllabusInterval = makeInterval();
const activity = (activityId: string): StudyPlanActivity => ({
  activityId,
  chapterId: 'c1',
  syllabusId: 's1',
  isBasicTraining: false,
  type: 'video',
  isMarkedAsDone: false,
});
const plan = (id: string, endDate: string): StudyPlan => ({
  id,
  startDate: '',
  endDate,
  activitiesByWeekDay: { 1: [activity('a'), activity('b')], 3: [activity('a')] },
});
const report = (weekEndDate: string, studyPlan: StudyPlan | null = null): StudyGuideReport => ({
  weekStartDate: '',
  weekEndDate,
  weeklyDeliveryRate: { level: null, value: null },
  weeklyGradeAverage: { level: null, value: null },
  chapterPerformances: [],
  studyPlan,
  isPossibleToCreateStudyPlan: true,
});
const before = play(
  fetchOf('studyGuideReportsResource', { syllabusInterval }).done([report('w1'), report('w1'), report('w2')]),
);
const read = ({ studyGuideReportsResource }: typeof before) => studyGuideReportsResource['2024']?.data;

test('a new plan stands in the one report of its week', () => {
  const create = (endDate: string): AppAction => ({
    type: 'CREATE_STUDY_PLAN_SUCCESS',
    syllabusInterval,
    studyPlan: plan('new', endDate),
  });
  expect(read(play([create('w1')], before))).toEqual([report('w2'), report('w1', plan('new', 'w1'))]);
  expect(play([create('w9')], before)).toBe(before);
});

test('an activity is done on every day that lists it', () => {
  const create: AppAction = { type: 'CREATE_STUDY_PLAN_SUCCESS', syllabusInterval, studyPlan: plan('new', 'w2') };
  const state = play(
    [
      create,
      { type: 'MARK_ACTIVITY_AS_DONE_REQUEST', activityId: 'a' },
      { type: 'MARK_ACTIVITY_AS_DONE_SUCCESS', syllabusInterval, activityId: 'a' },
    ],
    before,
  );
  const days = read(state)?.find(({ studyPlan }) => studyPlan)?.studyPlan?.activitiesByWeekDay;
  const done = (index: number) => days?.[index]?.map(({ isMarkedAsDone }) => isMarkedAsDone);
  expect([done(1), done(3)]).toEqual([[true, false], [true]]);
  expect(state.markActivityAsDoneRequestStatus).toEqual({ saving: false, success: true, error: null, activityId: 'a' });
});

test('an outcome counts for the activity that is followed, and for no later one', () => {
  const request = (activityId: string): AppAction => ({ type: 'MARK_ACTIVITY_AS_DONE_REQUEST', activityId });
  const outcomes: AppAction[] = [
    { type: 'MARK_ACTIVITY_AS_DONE_SUCCESS', syllabusInterval, activityId: 'a' },
    { type: 'MARK_ACTIVITY_AS_DONE_FAILED', activityId: 'a', error: 'late' },
  ];
  const reset: AppAction = { type: 'MARK_ACTIVITY_AS_DONE_RESET_STATUS' };
  for (const outcome of outcomes) {
    const { markActivityAsDoneRequestStatus: status } = play([request('a'), reset, request('b'), outcome]);
    expect(status).toEqual({ saving: true, success: false, error: null, activityId: 'b' });
  }
});
