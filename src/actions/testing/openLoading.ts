import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import type { ResourceSelector } from '@/data/resources/Resource';
import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { loginWithEmailAndPass } from '../login';
import { openApp } from './openApp';

/** The app of somebody at the sample school, without screens: a test loads what it reads. */
export async function openLoading(username: string) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  const load = async <Data>(select: ResourceSelector<Data>): Promise<Data> => {
    // What depends on a reply can be asked for once that has come.
    for (let depth = 0; depth < 4; depth += 1) {
      await fetchResources([select(app.state())], app.dispatch, app.state().user, { isUnasked: true });
    }
    // The older activities of a student follow behind the latest.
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
    // The solutions follow them.
    await app.settle();
    return load(select);
  }
  return { ...app, load, loadExercises };
}
