import { sumBy } from 'es-toolkit';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import type { ResourceSelector } from '@/data/resources/Resource';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { isAssignment } from '@/model/activities/kinds';
import { getStudentGrades } from '@/model/activities/studentGrades';
import type { Activity } from '@/model/records/activity';
import { openSample } from '../../../../school/states/sample';

async function openFor(username: string) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  const load = async <Data>(select: ResourceSelector<Data>): Promise<Data> => {
    // What depends on a reply can be asked for once that has come.
    for (let depth = 0; depth < 4; depth += 1) {
      await fetchResources([select(app.state())], app.dispatch, app.state().user, { isUnasked: true });
    }
    return requireRecord(select(app.state()).data ?? undefined, `${username} lacks ${select(app.state()).config.name}`);
  };
  await app.settle();

  async function loadExercises(activity: Activity) {
    if (isAssignment(activity)) return [];
    const syllabus = requireRecord(
      await load(getSyllabusWithSubjectsResourceSelector(activity.syllabusId)),
      'No syllabus',
    );
    const select = getActivityExercisesResourceSelector(syllabus, activity, true);
    await load(select);
    // The solutions follow them.
    await app.settle();
    return load(select);
  }
  return { ...app, load, loadExercises };
}

test('the grades in a report give the grade over them, for every student of the sample school', async () => {
  const { users, memberships } = openSample(new Date()).state;
  const students = users.filter(({ id }) =>
    memberships.some(({ user_id, roles }) => user_id === id && roles.includes('student')),
  );
  const sums: [activity: string, grade: string][] = [];
  const grades: typeof sums = [];
  for (const { username } of students) {
    const app = await openFor(username);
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
