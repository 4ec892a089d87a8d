import { userAdapter } from '@/model/adapters/userAdapter';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { contentDatabase } from '@/offline/contentDatabase';
import { device } from '@/platform/pretend/pretend';
import type { AppState } from '@/store/appReducer';
import { type AppStore, configureStore } from '@/store/configureStore';
import { openSchool } from '../../../school/testing';
import { fetchResources } from '../resources/fetchResources';
import type { ResourceSelector } from '../resources/Resource';
import { getActivitiesBySyllabusAndStudentGroupsResourceSelector, getActivitiesResourceSelector } from './activities';
import {
  getActivityNotificationCountGetter,
  getActivityProgressByIdGetter,
  getMyActivityAnswers,
} from './activityAnswers';
import { getActivityChapterDescriptions } from './activityChapters';
import { getActivityExercisesResourceSelector } from './activityExercises';
import { getAllBnccSkillsByIdResource } from './bnccSkills';
import {
  getChapterSummariesWithTagNamesResourceSelector,
  getCoordinatorSyllabusChapterSummariesResourceSelector,
} from './chapterSummaries';
import { getChapterFromVersionOrCollection, getChapterResourceSelector } from './chapters';
import { getStudentGroupsFromClassroomsResource } from './classrooms';
import {
  getOfficialCollectionsWithPublishedChapterIds,
  getSyllabusCollectionWithBnccSkillsResourceSelector,
} from './collectionResources';
import { getCoordinatorSyllabusActivitiesResourceSelector } from './coordinatorActivities';
import { chapterAnswersByExerciseIdSelector } from './exercises';
import { getSharedHighlightsResourceBySyllabusSelector } from './highlights/highlightResources';
import { getSyllabusHomeworksByStudentGroupNameResourceSelector } from './homeworks';
import { getAllStudentsResource, getAllTeachersAndCoordinatorsResource } from './members';
import { getSelectedSyllabus } from './selectedSyllabus';
import { getSetupVariables } from './setup';
import { getStudentActivitiesResourceSelector } from './studentActivities';
import {
  getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector,
  getSyllabusStudentsWithRecentActivityDeliveriesByGroupNameResourceSelector,
  getSyllabusStudentsWithRecentActivityDeliveriesByStudentGroupIdResourceSelector,
} from './studentDeliveries';
import { getJoinedStudentGroupsResource } from './studentGroups';
import { getIntervalSyllabiResourceWithTagsSelector, getSyllabiAvailableYearsResource } from './syllabi';
import { getSelectedSyllabusInterval } from './syllabusIntervals';
import { getSyllabusStudentGroups } from './syllabusStudentGroups';

const school = openSchool();
let store: AppStore;

beforeAll(() => contentDatabase.setup());

async function signIn(username: string) {
  device.school(school.fetch);
  store = await configureStore();
  const { token } = await school.as(username);
  store.dispatch({ type: 'LOGIN_SUCCESS', data: userAdapter.userTagsAndTagKindsFromRemote(token, undefined).user });
}

/** Fetches all that a resource depends on, as a screen would, and gives its data. */
async function load<Data>(select: ResourceSelector<Data>): Promise<NonNullable<Data>> {
  for (let round = 0; round < 4 && select(store.getState()).status !== 'success'; round++) {
    await fetchResources([select(store.getState())], store.dispatch, store.getState().user);
  }
  const { data, lastFetchError, status } = select(store.getState());
  if (status !== 'success' || !data) throw lastFetchError ?? new Error(`still ${status}`);
  return data;
}

async function loadInterval(): Promise<SyllabusInterval> {
  await load(getSyllabiAvailableYearsResource);
  await load(getIntervalSyllabiResourceWithTagsSelector(''));
  const interval = getSelectedSyllabusInterval(store.getState());
  if (!interval) throw new Error('no interval');
  return interval;
}

/** An action that changes none of the data must not make a screen draw again. */
function expectNoChange(selects: ((state: AppState) => unknown)[]) {
  const before = selects.map((select) => select(store.getState()));
  store.dispatch({ type: 'TRIGGER_NO_CONNECTION_MODAL' });
  for (const [place, select] of selects.entries()) expect(select(store.getState())).toBe(before[place]);
}

const countAll = (data: object) => (data instanceof Map ? data.size : Object.keys(data).length);

test('a student gets their classes, activities and the exercises of each', async () => {
  await signIn('lia');
  const interval = await loadInterval();
  expect(countAll(await load(getJoinedStudentGroupsResource))).toBeGreaterThan(0);
  const syllabi = await load(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));
  const activities = await load(getStudentActivitiesResourceSelector(interval));
  expect(activities.length).toBeGreaterThan(2);
  for (const activity of activities) {
    const syllabus = syllabi.find(({ id }) => id === activity.syllabusId);
    if (!syllabus) throw new Error(`${activity.title} has no syllabus`);
    await load(getSyllabusCollectionWithBnccSkillsResourceSelector(syllabus.id));
    const exercises = await load(getActivityExercisesResourceSelector(syllabus, activity, false));
    expect(exercises.map(({ exerciseId }) => exerciseId)).toEqual(
      activity.type === 'assignment' ? [] : activity.exerciseIds,
    );
  }
  const chapterId = syllabi[0]?.periods[0]?.chapterPlans[0]?.chapterId ?? '';
  const chapter = await load(getChapterResourceSelector(syllabi[0]?.collectionId ?? '', chapterId, syllabi[0]?.id));
  expect(chapter.id).toBe(chapterId);

  const [activity] = activities;
  if (!syllabi[0] || !activity) throw new Error('nothing to do');
  const { collectionId } = syllabi[0];
  expectNoChange([
    getStudentActivitiesResourceSelector(interval),
    getActivityExercisesResourceSelector(syllabi[0], activity, false),
    getActivityNotificationCountGetter,
    getActivityProgressByIdGetter,
    getSelectedSyllabus,
    getSelectedSyllabusInterval,
    getSetupVariables,
    (state) => getMyActivityAnswers(state, { activityId: activity.id }),
    (state) => getActivityChapterDescriptions(state, { collectionId }, activity),
    (state) => getChapterFromVersionOrCollection(state, { collectionId, chapterId }),
    (state) => chapterAnswersByExerciseIdSelector(state, chapterId),
  ]);
});

test('a teacher gets the classes with their students, homework and progress', async () => {
  await signIn(school.accounts.find(({ role }) => role === 'teacher')?.username ?? '');
  const interval = await loadInterval();
  const [syllabus] = await load(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));
  if (!syllabus) throw new Error('no syllabus');
  const counted: ResourceSelector<object>[] = [
    getActivitiesResourceSelector(interval),
    getActivitiesBySyllabusAndStudentGroupsResourceSelector(interval),
    getSyllabusHomeworksByStudentGroupNameResourceSelector(interval, syllabus.id),
    getSyllabusStudentsWithRecentActivityDeliveriesByGroupNameResourceSelector(interval, syllabus.id),
    getSyllabusStudentsWithRecentActivityDeliveriesByStudentGroupIdResourceSelector(interval, syllabus.id),
    getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector(interval),
    getChapterSummariesWithTagNamesResourceSelector(interval),
    getSyllabusStudentGroups(syllabus.id),
    getStudentGroupsFromClassroomsResource(interval),
    getOfficialCollectionsWithPublishedChapterIds,
    getAllBnccSkillsByIdResource,
  ];
  for (const select of counted) expect(countAll(await load(select))).toBeGreaterThan(0);
  expectNoChange(counted);
});

test('a coordinator gets everybody, and the activities of any syllabus', async () => {
  await signIn(school.accounts.find(({ role }) => role === 'coordinator')?.username ?? '');
  const interval = await loadInterval();
  const [syllabus] = await load(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));
  if (!syllabus) throw new Error('no syllabus');
  const counted: ResourceSelector<object>[] = [
    getAllStudentsResource(),
    getAllTeachersAndCoordinatorsResource,
    getCoordinatorSyllabusActivitiesResourceSelector(syllabus.id),
    getCoordinatorSyllabusChapterSummariesResourceSelector(syllabus.id),
  ];
  for (const select of counted) expect(countAll(await load(select))).toBeGreaterThan(0);
});

test('a coordinator who goes from one class to another gets the shared highlights of both', async () => {
  await signIn('rosa');
  const interval = await loadInterval();
  const syllabi = await load(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));
  const selects = syllabi.slice(0, 2).map(({ id }) => getSharedHighlightsResourceBySyllabusSelector(id, interval));
  const read = () => selects.map((select) => select(store.getState()));
  await fetchResources(read(), store.dispatch, store.getState().user);
  expect(read().map(({ status }) => status)).toEqual(['success', 'success']);
});

test('homework is grouped by class in its own order, also where classes are numbers', async () => {
  const { give, state } = school;
  state.activities = [];
  for (const [group, number] of Object.entries({ '6º A': '102', '6º B': '101' })) {
    const closed = { start: '-9 07:00', end: '-4 22:00', students: [] };
    const { student_group_id } = give({ ...closed, title: number, syllabus: 'Ciências 6º ano', group });
    Object.assign(state.studentGroups.find(({ id }) => id === student_group_id) ?? {}, { name: number });
  }
  await signIn('caio');
  const interval = await loadInterval();
  const syllabusId = state.activities[0]?.syllabus_id ?? '';
  const byClass = await load(getSyllabusHomeworksByStudentGroupNameResourceSelector(interval, syllabusId));
  expect([...byClass.keys()]).toEqual(['102', '101']);
});
