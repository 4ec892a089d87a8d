import { makeActivity } from '@/model/activities/fixtures';
import type { StudentScoring } from '@/model/records/activity';
import { makeInterval } from '@/model/syllabi/fixtures';
import { fetchOf, play } from '../fixtures';

const syllabusInterval = makeInterval();
const startDate = new Date(2024, 1, 1);
const endDate = new Date(2024, 5, 1);

test('the dates of the performance panel are chosen both, and go with the interval', () => {
  const type = 'STUDENT_PERFORMANCE_PANEL_CHANGE_SELECTED_DATE_INTERVAL';
  const chosen = play([{ type, startDate, endDate }]);
  expect(play([{ type, startDate, endDate: null }], chosen)).toBe(chosen);
  const left = play([{ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval }], chosen);
  expect(left.startAndEndDateForPerformanceAnalysis).toEqual({ startDate: null, endDate: null });
});

test("a student's scoring brings its activities along", () => {
  const activity = makeActivity({ title: 'Nova' });
  const info = {
    questionCount: 1,
    gradedQuestionCount: 1,
    studentHomeworkGradeSum: 1,
    maxGradeGivenGradedQuestions: 1,
  };
  const embedded = { activities: [activity], scoringInfoByActivityId: { activity: info } };
  const state = play([
    ...fetchOf('activitiesResource', { syllabusInterval }).done({ activity: makeActivity() }),
    ...fetchOf('studentAccumulatedActivityScoringResource', { syllabusInterval, studentId: 'ana' }).done(
      Object.assign<StudentScoring, object>({ maths: [] }, { embedded }),
    ),
  ]);
  expect(state.studentAccumulatedActivityScoringResource['2024']?.ana?.data).toEqual({ maths: [] });
  expect(state.studentAccumulatedScoringActivities).toEqual({ '2024': { ana: [activity] } });
  expect(state.studentsActivityScoringInfo).toEqual({ ana: { activity: info } });
  expect(state.activitiesResource['2024']?.data?.activity?.title).toBe('Nova');
});
