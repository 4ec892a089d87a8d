import { getQuestionGradeAverage, getQuestionGradeText } from '@/model/answers/grades';
import { activity, activityReport, deliveryStatus, scoringInfo } from '../../../school/records/activities';
import { activitiesAdapter } from './activitiesAdapter';
import { activityReportAdapter } from './activityReportAdapter';
import { answerAdapter } from './answerAdapter';
import { exerciseAnswerFeedbackAdapter } from './exerciseAnswerFeedbackAdapter';

const read = (changes: object) => activitiesAdapter.convertOneFromRemote({ activity: { ...activity, ...changes } });

test.each([
  [{ has_exceeded_deadline: false, seconds_to_end_date: 0 }, { hasExceededDeadline: true }],
  [{ has_exceeded_deadline: false, seconds_to_end_date: 1 }, { hasExceededDeadline: false }],
  [{ has_exceeded_deadline: true, seconds_to_end_date: 1 }, { hasExceededDeadline: true }],
  [{ has_exceeded_deadline: undefined, seconds_to_end_date: null }, { hasExceededDeadline: false }],
  [{ is_graded: undefined }, { isGraded: true }],
  [{ is_graded: null }, { isGraded: null }],
  [{ is_graded: false }, { isGraded: false }],
  [{ points_by_question_id: { a: '1.5', b: 2 } }, { pointsByQuestionId: { a: 1.5, b: 2 } }],
  // Without these seconds, an exam to come would seem to have begun.
  [{ seconds_to_start_date: 60 }, { secondsToStartDate: 60 }],
  [
    { start_date: null, end_date: '' },
    { startDate: null, endDate: null },
  ],
  [{ attachments: undefined }, { attachments: [] }],
])('%j reads as %j', (sent, expected) => {
  expect(read(sent)).toMatchObject(expected);
});

test('each activity of a list takes its own status and scoring', () => {
  const activities = [activity, { ...activity, id: 'other' }];
  const [own, other] = activitiesAdapter.fromRemote({
    activities,
    scoringInfo: { [activity.id]: scoringInfo },
    activityStatus: { [activity.id]: { ...deliveryStatus, closed_at: undefined } },
  });
  expect(own).toMatchObject({
    deliveryStatus: { membershipId: deliveryStatus.membership_id, closedAt: null },
    gradableQuestionCount: 2,
    gradedQuestionCount: 1,
  });
  expect(other).toMatchObject({ id: 'other', deliveryStatus: null });
  expect(other?.gradableQuestionCount).toBeUndefined();
});

test.each([
  [1, '50%'],
  [0, '0%'],
  [null, '___'],
  [undefined, '___'],
])('two grades with the sum %j are shown as %s', (question_grade_sum, figure) => {
  const statistics = { statistics_by_question: { q: { graded_question_count: 2, question_grade_sum } } };
  const report = activityReportAdapter.fromRemote({ ...activityReport, statistics });
  expect(getQuestionGradeText(getQuestionGradeAverage(report.statistics.statisticsByQuestion?.q ?? {}))).toBe(figure);
});

test('an attachment of a newer kind stays readable, and goes back as it came', () => {
  const hologram = { type: 'hologram', uri: 'https://files.example/h' };
  const withHologram = read({ attachments: [hologram] });
  expect(withHologram.attachments).toEqual([hologram]);
  expect(activitiesAdapter.serialize(withHologram)).toMatchObject({ attachments: [hologram] });
});

test.each([
  ['0%', '0%'],
  ['0', '0'],
  [75, '75'],
  [0, null],
  [undefined, null],
])('the grade %j of a feedback reads as %j', (grade, expected) => {
  const sent = { activity_id: 'a', student_id: 's', exercise_id: 'e', grade };
  expect(exerciseAnswerFeedbackAdapter.fromRemote(sent).grade).toBe(expected);
});

test('the exercise 0 of assignments', () => {
  const sent = { activity_id: 'a', student_id: 's', exercise_id: 0, question_id: '0-0-0-0-0' };
  expect(answerAdapter.fromRemote(sent).exerciseId).toBe('0');
  expect(exerciseAnswerFeedbackAdapter.fromRemote({ ...sent, homework_id: 'h' })).toMatchObject({
    exerciseId: 0,
    homeworkId: 'h',
  });
});
