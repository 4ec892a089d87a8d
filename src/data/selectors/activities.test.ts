import { keyById } from '@/common/keyById';
import { makeActivity, makeAnswer } from '@/model/activities/fixtures';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { ChapterAssociation } from '@/model/records/exercise';
import { makeInterval, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';
import type { AppState } from '@/store/appReducer';
import { fetchOf, makeUser, play } from '@/store/fixtures';
import {
  getActivitiesBySyllabusAndStudentGroupsResourceSelector,
  getActivitiesWithTagsAndStudentGroupResourceSelector,
  getStudentActivitiesBySyllabusIntervalResourceSelector,
} from './activities';
import { getActivityNotificationCount, getActivityProgressByIdGetter, getMyActivityAnswers } from './activityAnswers';
import { getActivityExercisesResourceSelector } from './activityExercises';
import { getCoordinatorSyllabusActivitiesResourceSelector } from './coordinatorActivities';
import {
  getChapterHomeworksResourceSelector,
  getSyllabusHomeworksByStudentGroupNameResourceSelector,
} from './homeworks';
import {
  getStudentActivitiesResourceSelector,
  getStudentActivityWithPossiblyShuffledExercisesResourceSelector,
} from './studentActivities';

const syllabusInterval = makeInterval({ calendarYear: 2024 });
const hour = 3_600_000;
const at = (hours: number) => new Date(Date.now() + hours * hour);
const stateOf = (...actions: Parameters<typeof play>[0]): AppState => ({
  ...play([{ type: 'LOGIN_SUCCESS', data: makeUser() }, ...actions]),
  connectionStatus: { isOnline: true },
});

describe("a teacher's activities", () => {
  const groups = [
    makeStudentGroup({ id: 'earlier', tagIds: ['x', 'y'], calendarYear: 2023 }),
    makeStudentGroup({ id: 'first', name: '7° A', tagIds: ['y', 'x'] }),
    makeStudentGroup({ id: 'second', tagIds: ['x', 'y'] }),
    makeStudentGroup({ id: 'own', tagIds: ['x'] }),
  ];
  const tags = { x: { id: 'x', name: 'X', kindId: 'k' }, y: { id: 'y', name: 'Y', kindId: 'k' } };
  const list = [
    makeActivity({ id: 'own', tagIds: ['x', 'y'], studentGroupId: 'own' }),
    makeActivity({ id: 'byTags', tagIds: ['x', 'y', 'x'], chapterIds: ['c'] }),
    makeActivity({ id: 'part', tagIds: ['x', 'y', 'gone'], chapterIds: ['c', 'd'] }),
    makeActivity({ id: 'draft', tagIds: ['x'], isDraft: true }),
    makeActivity({
      id: 'exam',
      type: 'exam',
      assignedStudentsByDeliveryInfo: { delivered: [], notDelivered: ['ana'] },
    }),
  ];
  const state = stateOf(
    ...fetchOf('activitiesResource', { syllabusInterval }).done(keyById(list)),
    ...fetchOf('coordinatorActivitiesResource', { syllabusId: 'syllabus' }).done(keyById(list)),
    ...fetchOf('tagsResource', {}).done(tags),
    ...fetchOf('organizationStudentGroupsResource', {}).done(groups),
    ...fetchOf('syllabiResource', {}).done([makeSyllabus({ id: 'syllabus' })]),
  );

  test('find their class by its id, else by all its tags in the year of the interval', () => {
    const joined = getActivitiesWithTagsAndStudentGroupResourceSelector(syllabusInterval)(state).data ?? {};
    expect(Object.values(joined).map(({ id, studentGroupId }) => [id, studentGroupId])).toEqual([
      ['own', 'own'],
      ['byTags', 'first'],
      ['part', undefined],
      ['draft', 'own'],
      ['exam', undefined],
    ]);
    expect(joined.part?.tags).toEqual([tags.x, tags.y, undefined]);
    const bySyllabus = getActivitiesBySyllabusAndStudentGroupsResourceSelector(syllabusInterval)(state).data;
    expect(Object.keys(bySyllabus?.syllabus ?? {})).toEqual(['own', 'first']);
    const ofCoordinator = getCoordinatorSyllabusActivitiesResourceSelector('syllabus')(state).data;
    expect(ofCoordinator?.map(({ studentGroup }) => studentGroup?.id)).toEqual([
      'own',
      undefined,
      undefined,
      undefined,
      undefined,
    ]);
  });

  test('are listed by chapter, class and student', () => {
    const read = (data?: object) => Object.keys(data ?? {});
    expect(read(getChapterHomeworksResourceSelector(syllabusInterval, 'c')(state).data)).toEqual(['byTags']);
    const byName = getSyllabusHomeworksByStudentGroupNameResourceSelector(syllabusInterval, 'syllabus')(state).data;
    expect(byName?.get('')?.map(({ id }) => id)).toEqual(['part']);
    const ofAna = getStudentActivitiesBySyllabusIntervalResourceSelector(syllabusInterval, 'ana')(state).data;
    expect(ofAna?.map(({ id }) => id)).toEqual(['exam']);
  });
});

describe("a student's activities", () => {
  const syllabus = makeSyllabus({ id: 'syllabus', periods: [{ chapterPlans: [{ chapterId: 'c' }] }] });
  const load = (...list: Activity[]) =>
    stateOf(
      ...fetchOf('studentActivitiesResource', { syllabusInterval }).done(list),
      ...fetchOf('syllabiResource', {}).done([syllabus, makeSyllabus({ id: 'empty' })]),
    );

  test('are seen from their start, exams and assignments before it', () => {
    const state = load(
      makeActivity({ id: 'open', startDate: at(-1) }),
      makeActivity({ id: 'later', startDate: at(1) }),
      makeActivity({ id: 'undated' }),
      makeActivity({ id: 'exam', type: 'exam', startDate: at(1) }),
      makeActivity({ id: 'assignment', type: 'assignment' }),
      makeActivity({ id: 'unplanned', startDate: at(-1), syllabusId: 'empty' }),
    );
    const seen = getStudentActivitiesResourceSelector(syllabusInterval)(state).data;
    expect(seen?.map(({ id }) => id)).toEqual(['open', 'exam', 'assignment']);
  });

  test('keep their exercises and bundles side by side when these are shuffled for the member', () => {
    const ids = [...'abcdefgh'];
    const shuffled = makeActivity({
      startDate: at(-1),
      shuffleExercises: true,
      exerciseIds: ids,
      exerciseBundleETags: ids,
      exerciseBundleURIs: ids.map((id) => ({ '1.0': id })),
    });
    const state = load(shuffled);
    const select = getStudentActivityWithPossiblyShuffledExercisesResourceSelector(syllabusInterval, 'activity');
    const { exerciseIds = [], exerciseBundleETags, exerciseBundleURIs } = select(state).data ?? {};
    expect(exerciseIds).not.toEqual(ids);
    expect([...exerciseIds].sort()).toEqual(ids);
    expect(exerciseBundleETags).toEqual(exerciseIds);
    expect(exerciseBundleURIs?.map((uris) => uris['1.0'])).toEqual(exerciseIds);
    const forRui = select({ ...state, user: makeUser({ membershipId: 'rui' }) }).data?.exerciseIds;
    expect(forRui).not.toEqual(exerciseIds);
  });

  test('that are due soon and not handed in are counted', () => {
    const due = { startDate: at(-1), endDate: at(0) };
    const state = load(
      makeActivity({ id: 'due', ...due }),
      makeActivity({ id: 'done', ...due }),
      makeActivity({ id: 'later', startDate: at(-1), endDate: at(24 * 9) }),
    );
    const withDone = { ...state, activityStatus: ['done'] };
    expect(getActivityNotificationCount(withDone, syllabusInterval)).toBe(1);
    expect(getActivityNotificationCount(stateOf(), syllabusInterval)).toBeNull();
    expect(getActivityProgressByIdGetter(withDone)([makeActivity({ id: 'done' })])).toEqual({
      done: { isSubmitted: true, isInProgress: false },
    });
  });

  test('are looked through once for their number, until another day or list comes', () => {
    let looks = 0;
    const endDate = {
      get() {
        looks += 1;
        return at(0);
      },
    };
    const state = load(Object.defineProperty({ ...makeActivity({ startDate: at(-1) }) }, 'endDate', endDate));
    getActivityNotificationCount(state, syllabusInterval);
    looks = 0;
    for (let letter = 0; letter < 9; letter += 1) {
      expect(getActivityNotificationCount({ ...state, answers: {} }, syllabusInterval)).toBe(1);
    }
    expect(looks).toBe(0);
  });

  test('show what was answered on the device until they end', () => {
    const put = (textAnswer: string) => ({
      activity: { ana: { one: [makeAnswer('one', { questionId: 'q', textAnswer })] } },
    });
    const state = { ...stateOf(), answers: put('old'), localActivityAnswers: put('new') };
    const read = (hasActivityEnded: boolean) =>
      getMyActivityAnswers(state, { activityId: 'activity', hasActivityEnded }).one?.map(
        ({ textAnswer }) => textAnswer,
      );
    expect([read(false), read(true)]).toEqual([['new'], ['old']]);
  });
});

describe('the exercises of an activity', () => {
  const syllabus = makeSyllabus({ id: 's', collectionId: 'k' });
  const makeExercise = (exerciseId: string, chapterAssociations: ChapterAssociation[] = []) =>
    ExerciseV2.load({ exerciseId, chapterAssociations });

  const inChapter = (chapterId: string, collectionId = 'k') => ({ chapterId, collectionId });
  test.each<[string, ChapterAssociation[], string | null]>([
    ["the activity's chapter in the collection", [inChapter('c'), inChapter('d', 'z'), inChapter('x')], 'c'],
    ["the activity's only chapter", [inChapter('d', 'z'), inChapter('x')], 'd'],
    ["the collection's only chapter", [inChapter('x'), inChapter('y', 'z')], 'x'],
    ['its only chapter', [inChapter('y', 'z')], 'y'],
    ['none of several', [inChapter('c'), inChapter('d')], null],
  ])('from a bundle belong to %s', (_, associations, chapterId) => {
    const bundled = makeActivity({
      chapterIds: ['c', 'd'],
      exerciseIds: ['e'],
      exerciseBundleETags: ['tag'],
      exerciseBundleURIs: [{}],
    });
    const params = { key: 'e/tag.withSolutions', exerciseBundleUriByPixelRatio: {} };
    const state = stateOf(...fetchOf('exerciseFromBundleResource', params).done(makeExercise('e', associations)));
    const [exercise] = getActivityExercisesResourceSelector(syllabus, bundled, true)(state).data ?? [];
    expect(exercise?.chapterId).toBe(chapterId);
    expect(getActivityExercisesResourceSelector(syllabus, bundled, false)(state).status).toBe('initial');
  });

  test('come from the chapters when a bundle is missing, the later chapter first', () => {
    const inChapters = makeActivity({ chapterIds: ['c', 'd'], exerciseIds: ['f', 'e'], exerciseBundleETags: ['tag'] });
    const load = (id: string, ...ids: string[]) => ({
      ready: true,
      object: { id, versionId: '1', collectionId: 'k', title: id, examExercises: ids.map((one) => makeExercise(one)) },
    });
    const read = (...exerciseIds: string[]) => {
      const chaptersByCollection = { k: { c: load('c', ...exerciseIds), d: load('d', 'e') } };
      return getActivityExercisesResourceSelector(syllabus, inChapters, true)({ ...stateOf(), chaptersByCollection });
    };
    expect(read('e', 'f').data?.map((exercise) => [exercise.id, exercise.chapterId])).toEqual([
      ['f', 'c'],
      ['e', 'd'],
    ]);
    device.told.length = 0;
    expect(read('e')).toMatchObject({
      status: 'permanent_error',
      lastFetchError: new Error('Um ou mais exercícios não foram encontrados'),
    });
    expect(device.told).toEqual([]);
  });
});
