import { range } from 'es-toolkit';
import { loadActivityAnswers } from '@/actions/answers/loadActivityAnswers';
import { loginWithEmailAndPass } from '@/actions/login';
import { fetchResources } from '@/data/resources/fetchResources';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { device } from '@/platform/pretend/pretend';
import { configureStore } from '@/store/configureStore';
import { exercisesById, readBooks } from '../../school/content/books';
import { localDate } from '../../school/dates';
import { openSchool } from '../../school/testing';
import type { Answer } from '../../school/wire/activities';

const [activityCount, questionCount, classSize] = [300, 12, 37];
const textAnswer = 'Porque o denominador diz em quantas partes o inteiro foi dividido. '.repeat(2);

const daysAgo = (count: number) => localDate(new Date(Date.now() - count * 24 * 3_600_000));

/** The sample school in the last days of its year: a class has answered an activity of a week each day. */
async function openFullYear() {
  const school = openSchool();
  const { state } = school;
  const lia = await school.as('lia');
  const sample = state.activities.find((one) => one.type === 'homework' && one.assigned_students.includes(lia.id));
  if (!sample) throw new Error('Lia has no homework');
  const year = state.intervals.find((one) => one.start_date <= daysAgo(0) && one.end_date >= daysAgo(0));
  if (!year) throw new Error('The school has no present year');
  Object.assign(year, { start_date: daysAgo(activityCount + 10), end_date: daysAgo(-10) });
  const questions = [...exercisesById(readBooks())]
    .flatMap(([exercise_id, exercise]) =>
      exercise.questions.slice(0, 1).map(({ question_id }) => ({ exercise_id, question_id })),
    )
    .slice(0, questionCount);
  const students = [lia.id, ...range(classSize - 1).map(() => crypto.randomUUID())];
  state.activities = range(activityCount).map((place) => ({
    ...sample,
    id: crypto.randomUUID(),
    assigned_students: students,
    exercise_ids: questions.map(({ exercise_id }) => exercise_id),
    start_date: daysAgo(activityCount - place),
    end_date: daysAgo(activityCount - place - 7),
  }));
  const given = state.activities.flatMap(({ id, start_date }) =>
    students.map((member_id) => ({ activity_id: id, member_id, when: start_date ?? '' })),
  );
  state.deliveries = given.map(({ activity_id, member_id, when }) => ({
    activity_id,
    membership_id: member_id,
    active_session_id: null,
    created_at: when,
    updated_at: when,
    started_at: when,
    finished_at: when,
    closed_at: null,
  }));
  state.answers = given.flatMap(({ when, ...place }) =>
    questions.map(
      (question): Answer => ({
        ...place,
        ...question,
        choice_id: null,
        text_answer: textAnswer,
        photo_uris: [],
        attachments: [],
        is_final: true,
        recorded_at: when,
      }),
    ),
  );
  state.feedbacks = [];
  return { school, lia };
}

export async function run() {
  const { school, lia } = await openFullYear();
  let [bytes, underWay] = [0, 0];
  device.school(async (request) => {
    underWay += 1;
    const reply = await school.fetch(request);
    underWay -= 1;
    if (request.url.includes('/activities/for-me')) bytes += (await reply.clone().arrayBuffer()).byteLength;
    return reply;
  });
  const { dispatch, getState } = await configureStore();
  /** Of the student's activities, in kB, with what follows in the background. */
  const received = async (work: () => Promise<unknown>) => {
    bytes = 0;
    await work();
    for (let calm = 0; calm < 10; calm = underWay ? 0 : calm + 1)
      await new Promise((resolve) => setTimeout(resolve, 20));
    return bytes / 1000;
  };

  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  const { user } = getState();
  await fetchResources([getRoleSyllabusIntervalsResource(getState())], dispatch, user);
  const visit = () => {
    const interval = getSelectedSyllabusInterval(getState());
    if (!interval) throw new Error('Lia has no school year');
    return fetchResources([getStudentActivitiesResourceSelector(interval)(getState())], dispatch, user, {
      force: true,
    });
  };
  await received(visit);
  const { response } = await lia.get('/activities/for-me?include_future_activities=true');
  const beside = (await response.arrayBuffer()).byteLength / 1000;
  const [latest] = school.state.activities.slice(-3);
  return [
    {
      name: 'what a visit of the activities receives in December, beside the whole year',
      measured: await received(visit),
      limit: 0.4,
    },
    {
      name: 'what "Responder" receives in December, beside the whole year',
      measured: await received(() => dispatch(loadActivityAnswers([latest?.id ?? '']))),
      limit: 0.3,
    },
  ].map((result) => ({ ...result, beside, unit: 'kB' }));
}
