import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import type { ResourceSelector } from '@/data/resources/Resource';
import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { loginWithEmailAndPass } from '../login';
import { openApp } from './openApp';

/** The app of somebody at the sample school, without screens: the test itself loads what it reads. */
export async function openLoading(username: string) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  const load = async <Data>(select: ResourceSelector<Data>): Promise<Data> => {
    // Some resources can only be fetched once another one is there: so the test asks four times.
    for (let depth = 0; depth < 4; depth += 1) {
      await fetchResources([select(app.state())], app.dispatch, app.state().user, { isUnasked: true });
    }
    // The app fetches a student's older activities after the latest ones.
    await app.settle();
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
    // The solutions are fetched after the exercises.
    await app.settle();
    return load(select);
  }
  return { ...app, load, loadExercises };
}
