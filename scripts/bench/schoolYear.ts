import { range } from 'es-toolkit';
import { loadActivityAnswers } from '@/actions/answers/loadActivityAnswers';
import { loginWithEmailAndPass } from '@/actions/login';
import { fetchResources } from '@/data/resources/fetchResources';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { device } from '@/platform/pretend/pretend';
import { configureStore } from '@/store/configureStore';
import { giveYear } from '../../school/giveYear';
import { openSchool } from '../../school/testing';

/** The sample school in the last days of its year: on each day, a class has been given homework for a week. */
async function openFullYear() {
  const school = openSchool();
  const lia = await school.as('lia');
  const sample = school.state.activities.find(
    (one) => one.type === 'homework' && one.assigned_students.includes(lia.id),
  );
  if (!sample) throw new Error('Lia has no homework');
  const assigned_students = [lia.id, ...range(36).map(() => crypto.randomUUID())];
  school.state.activities = [];
  const year = giveYear(school.state, { like: { ...sample, assigned_students }, now: new Date() });
  return { school, lia, latest: year.at(-1)?.id ?? '' };
}

export async function run() {
  const { school, lia, latest } = await openFullYear();
  let [bytes, underWay] = [0, 0];
  device.school(async (request) => {
    underWay += 1;
    const reply = await school.fetch(request);
    underWay -= 1;
    if (request.url.includes('/activities/for-me')) bytes += (await reply.clone().arrayBuffer()).byteLength;
    return reply;
  });
  const { dispatch, getState } = await configureStore();
  /** How many kB of the student's activities the work brings, with what follows in the background. */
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
  return [
    {
      name: 'what a visit of the activities receives in December, beside the whole year',
      measured: await received(visit),
      limit: 0.1,
    },
    {
      name: 'what "Responder" receives in December, beside the whole year',
      measured: await received(() => dispatch(loadActivityAnswers([latest]))),
      limit: 0.3,
    },
  ].map((result) => ({ ...result, beside, unit: 'kB' }));
}
