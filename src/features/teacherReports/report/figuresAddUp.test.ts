import { groupBy, mapValues, meanBy, sumBy } from 'es-toolkit';
import { fetchActivityReport } from '@/actions/activities/activityReport';
import { openLoading } from '@/actions/testing/openLoading';
import { getActivitiesResourceSelector } from '@/data/selectors/activities';
import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { getActivityDeliveryRate, hasStudentDeliveredExam } from '@/model/activities/deliveries';
import {
  computeActivityGradeAverageFromStatistics,
  getHomeworkGradeAverage,
  getHomeworkMaxGrade,
} from '@/model/activities/grades';
import { getProcessedQuestionsInfo } from '@/model/activities/questionEntries';
import { getActivityQuestionInfo } from '@/model/activities/questionRows';
import { getAnswer } from '@/model/answers/getAnswer';
import { isAnswered } from '@/model/answers/isAnswered';
import { openSample } from '../../../../school/states/sample';

const round = (value: number | null | undefined) => value?.toFixed(2) ?? null;

test('the figures of every report follow from what students answered and teachers gave', async () => {
  const { users, memberships } = openSample(new Date()).state;
  const teachers = users.filter(({ id }) =>
    memberships.some(({ user_id, roles }) => user_id === id && roles.includes('teacher')),
  );
  let count = 0;
  for (const { username } of teachers) {
    const app = await openLoading(username);
    for (const interval of await app.load(getRoleSyllabusIntervalsResource)) {
      for (const activity of Object.values(await app.load(getActivitiesResourceSelector(interval)))) {
        if (!activity.hasExceededDeadline || activity.isDraft) continue;
        const report = await app.dispatch(fetchActivityReport(activity.id));
        const { statisticsByStudent = {}, statisticsByQuestion = {} } = report.statistics;
        const questionsInfo = getActivityQuestionInfo({ activity, exercises: await app.loadExercises(activity) });
        const hasDelivered = ({ membershipId }: { membershipId: string }) =>
          hasStudentDeliveredExam(report.participationStatusByMembershipId[membershipId]);
        const delivered = report.students.filter(hasDelivered);
        // Answers of students who have only begun count, too, but in the figures of the questions alone.
        const allGrades = report.students.flatMap((student) => {
          const { membershipId } = student;
          const answers = app.state().answers[activity.id]?.[membershipId] ?? {};
          const feedbacks = getActivityFeedbacks(app.state(), activity.id).filter(
            ({ studentId }) => studentId === membershipId,
          );
          return getProcessedQuestionsInfo({
            answers,
            feedbacks,
            questionsInfo,
            shouldShowStudentGrades: true,
          }).flatMap(({ exerciseId, questionId, grade }) => {
            const isBlank = !isAnswered(getAnswer(answers, exerciseId, questionId));
            // A blank that was handed in waits for no correction: it counts as 0.
            const worth = isBlank ? (hasDelivered(student) ? (grade ?? 0) : null) : grade;
            return worth === null ? [] : { membershipId, questionId, grade: worth };
          });
        });
        const grades = allGrades.filter(hasDelivered);
        const maxGrade = getHomeworkMaxGrade(activity);
        const sum = sumBy(grades, ({ grade }) => grade);
        const average = (list: typeof allGrades) => round(meanBy(list, ({ grade }) => grade));
        expect({
          title: activity.title,
          participation: round(getActivityDeliveryRate(activity)),
          ofClass: round(getHomeworkGradeAverage(statisticsByStudent, maxGrade !== null)),
          ofStudents: mapValues(
            groupBy(grades, ({ membershipId }) => membershipId),
            (_, id) => round(computeActivityGradeAverageFromStatistics(statisticsByStudent[id], maxGrade)),
          ),
          ofQuestions: mapValues(
            groupBy(allGrades, ({ questionId }) => questionId),
            (_, id) => {
              const { questionGradeSum = 0, gradedQuestionCount = 0 } = statisticsByQuestion[id] ?? {};
              return round(questionGradeSum / gradedQuestionCount);
            },
          ),
        }).toEqual({
          title: activity.title,
          participation: round(delivered.length / report.students.length),
          ofClass: grades.length > 0 ? round(sum / (maxGrade ? delivered.length : grades.length)) : null,
          ofStudents: mapValues(
            groupBy(grades, ({ membershipId }) => membershipId),
            (own) => (maxGrade ? round(sumBy(own, ({ grade }) => grade)) : average(own)),
          ),
          ofQuestions: mapValues(
            groupBy(allGrades, ({ questionId }) => questionId),
            average,
          ),
        });
        count += 1;
      }
    }
  }
  console.log(`${count} reports compared`);
  expect(count).toBeGreaterThanOrEqual(10);
});
