import { sumBy } from 'es-toolkit';
import { openLoading } from '@/actions/testing/openLoading';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { getStudentGrades } from '@/model/activities/studentGrades';
import { openSample } from '../../../../school/states/sample';

test('the grades in a report give the grade over them, for every student of the sample school', async () => {
  const { users, memberships } = openSample(new Date()).state;
  const students = users.filter(({ id }) =>
    memberships.some(({ user_id, roles }) => user_id === id && roles.includes('student')),
  );
  const sums: [activity: string, grade: string][] = [];
  const grades: typeof sums = [];
  for (const { username } of students) {
    const app = await openLoading(username);
    for (const interval of await app.load(getRoleSyllabusIntervalsResource)) {
      for (const activity of await app.load(getStudentActivitiesResourceSelector(interval))) {
        const { id: activityId, title, gradableQuestionCount = 0 } = activity;
        const { grade, maxGrade, getQuestions } = getStudentGrades({
          activity,
          answers: getMyActivityAnswers(app.state(), { activityId, hasActivityEnded: true }),
          feedbacks: getActivityFeedbacks(app.state(), activityId),
          isActivitySubmitted: true,
        });
        if (!activity.hasExceededDeadline || grade === null) continue;
        const sum = sumBy(getQuestions(await app.loadExercises(activity)), (question) => question.grade ?? 0);
        sums.push([`${username}: ${title}`, (maxGrade ? sum : sum / gradableQuestionCount).toFixed(4)]);
        grades.push([`${username}: ${title}`, grade.toFixed(4)]);
      }
    }
  }
  console.log(`${grades.length} reports compared`);
  expect(sums).toEqual(grades);
  expect(grades.length).toBeGreaterThanOrEqual(20);
});
