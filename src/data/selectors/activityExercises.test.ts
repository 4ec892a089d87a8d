/*
 * Runs the selectors and fetches of the app against a sample school, to check that the exercises
 * of ended activities carry their solutions and outlive a sync as the same objects.
 * openSampleSchool signs in, loads years and syllabi, and gives two loaders that share one store,
 * so the second pass of the test meets what the first has left there. Both go through load, which
 * fetches until a selector reports success and throws otherwise.
 */
import { hasEnded } from '@/model/activities/lifeCycle';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { Activity } from '@/model/records/activity';
import { contentDatabase } from '@/offline/contentDatabase';
import { device } from '@/platform/pretend/pretend';
import { configureStore } from '@/store/configureStore';
import { openSchool } from '../../../school/testing';
import { fetchResources } from '../resources/fetchResources';
import type { ResourceSelector } from '../resources/Resource';
import { getActivitiesResourceSelector } from './activities';
import { getActivityExercisesResourceSelector } from './activityExercises';
import { getSyllabusCollectionWithBnccSkillsResourceSelector } from './collectionResources';
import { getIntervalSyllabiResourceWithTagsSelector, getSyllabiAvailableYearsResource } from './syllabi';
import { getSelectedSyllabusInterval } from './syllabusIntervals';

/** Signs in a coordinator, who sees all classes. Gives functions that load the activities and their exercises. */
async function openSampleSchool() {
  const school = openSchool();
  device.school(school.fetch);
  contentDatabase.setup();
  const store = await configureStore();
  const { token } = await school.as('rosa');
  store.dispatch({ type: 'LOGIN_SUCCESS', data: userAdapter.userTagsAndTagKindsFromRemote(token, undefined).user });

  async function load<Data>(select: ResourceSelector<Data>, force = false): Promise<NonNullable<Data>> {
    // Makes at most four rounds and stops at the first success. With force the first round runs
    // even if the data is already there.
    for (let round = 0; round < 4 && (force || select(store.getState()).status !== 'success'); round++) {
      await fetchResources([select(store.getState())], store.dispatch, store.getState().user, { force });
      // Force holds for one round. Left on, it would make all four rounds fetch again whatever the
      // status.
      force = false;
    }
    const { data, lastFetchError, status } = select(store.getState());
    if (status !== 'success' || !data) throw lastFetchError ?? new Error(`still ${status}`);
    return data;
  }

  /** Waits for the solutions, which the app loads by itself after their chapter. */
  async function solutionsHaveCome() {
    const isOnItsWay = () =>
      Object.values(store.getState().chapterExerciseSolutions).some(({ status }) => status === 'pending');
    // Looks again every 10 milliseconds and has no limit of its own: a solution that stays pending
    // keeps the test here until the test runner gives up.
    while (isOnItsWay()) await new Promise((resolve) => setTimeout(resolve, 10));
  }

  await load(getSyllabiAvailableYearsResource);
  await load(getIntervalSyllabiResourceWithTagsSelector(''));
  // Read after the two loads above, since it takes the interval from what the store holds by then.
  const interval = getSelectedSyllabusInterval(store.getState());
  if (!interval) throw new Error('no interval');
  const syllabi = await load(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));

  return {
    loadActivities: async (force = false) => Object.values(await load(getActivitiesResourceSelector(interval), force)),
    async loadExercises(activity: Activity) {
      const syllabus = syllabi.find(({ id }) => id === activity.syllabusId);
      if (!syllabus) throw new Error(`${activity.title} has no syllabus`);
      await load(getSyllabusCollectionWithBnccSkillsResourceSelector(syllabus.id));
      const select = getActivityExercisesResourceSelector(syllabus, activity, true);
      await load(select);
      // The first load can succeed before the solutions are in, so the exercises are selected
      // again after this wait.
      await solutionsHaveCome();
      return load(select);
    },
  };
}

it('knows the right choices of every closed activity, and makes nothing anew when the activities are synced', async () => {
  const { loadActivities, loadExercises } = await openSampleSchool();
  const loadAll = async (activities: Activity[]) => {
    const exercises = [];
    for (const activity of activities.filter(hasEnded)) exercises.push(...(await loadExercises(activity)));
    return exercises;
  };
  const activities = await loadActivities();
  const exercises = await loadAll(activities);
  const choices = exercises.flatMap(({ questions }) => questions.filter(({ type }) => type === 'MultipleChoice'));
  // Guards the next check, which an empty list of questions would pass.
  expect(choices.length).toBeGreaterThan(5);
  // Compares the failing questions with an empty list, so that a failure shows which ones lack
  // their choice.
  expect(choices.filter((question) => !('correctChoiceId' in question && question.correctChoiceId))).toEqual([]);

  const synced = await loadActivities(true);
  // Includes compares by reference: no activity record may be the same object as before. Without
  // this the last check would prove nothing, as unchanged records would give unchanged exercises
  // anyway.
  expect(synced.filter((activity) => activities.includes(activity))).toEqual([]);
  const after = await loadAll(synced);
  // The exercises, in contrast, must all be the very objects of the first pass.
  expect(after.filter((exercise) => !exercises.includes(exercise))).toEqual([]);
});
