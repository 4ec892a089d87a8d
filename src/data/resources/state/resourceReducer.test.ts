import { basicResourceReducer, doublyKeyedResourceReducer, keyedResourceReducer } from './resourceReducer';
import { type ResourceState, resourcesTransformOut, withoutUnfinishedFetch } from './resourceState';

const now = new Date(2024, 2, 4);
beforeAll(() => jest.useFakeTimers({ now }));
afterAll(() => jest.useRealTimers());

const error = new Error('offline');
const earlier = '2024-01-01T00:00:00.000Z';
const act = (suffix: string, fields = {}) => ({ type: `SUBJECTSRESOURCE_${suffix}`, fetchId: 'one', ...fields });

const states = {
  initial: { status: 'initial' },
  pending: { status: 'pending', fetchId: 'one' },
  success: {
    status: 'success',
    data: {},
    lastUpdated: earlier,
    lastFetchError: error,
    lastFailedAt: now.toISOString(),
  },
  refreshing: { status: 'refreshing', data: {}, lastUpdated: earlier, fetchId: 'one' },
  transient_error: { status: 'transient_error', lastFetchError: error, lastFailedAt: now.toISOString() },
} satisfies Record<string, ResourceState>;

const received = { a: { id: 'a', name: 'Artes', color: 'red' } };
const { fetchId: _, ...settled } = states.refreshing;

test.each<[keyof typeof states, ReturnType<typeof act>, ResourceState]>([
  ['initial', act('FETCH_REQUEST'), states.pending],
  ['transient_error', act('FETCH_REQUEST'), states.pending],
  ['success', act('FETCH_REQUEST'), { ...states.refreshing, lastFailedAt: now.toISOString() }],
  [
    'pending',
    act('FETCH_SUCCESS', { data: received }),
    { status: 'success', data: received, lastUpdated: now.toISOString() },
  ],
  ['pending', act('FETCH_ERROR', { error }), states.transient_error],
  ['pending', act('PARSE_ERROR', { error }), { ...states.transient_error, status: 'permanent_error' }],
  ['refreshing', act('FETCH_ERROR', { error }), states.success],
  ['refreshing', act('PARSE_ERROR', { error }), states.success],
  ['refreshing', act('WAITING_DEPENDENCY'), { ...settled, status: 'waiting_dependency' }],
  // Only the fetch in flight counts.
  ['refreshing', act('FETCH_REQUEST', { fetchId: 'two' }), states.refreshing],
  ['refreshing', act('FETCH_SUCCESS', { fetchId: 'two', data: received }), states.refreshing],
  ['initial', act('FETCH_SUCCESS', { data: received }), states.initial],
])('%s, then %j', (status, action, next) => {
  expect(basicResourceReducer('subjectsResource')(states[status] as ResourceState<typeof received>, action)).toEqual(
    next,
  );
});

test('a keyed slice changes the entry that the params name, and makes none for what it ignores', () => {
  const reduce = keyedResourceReducer('youtubeVideoInChapterPage', ({ videoUrl }) => videoUrl);
  const ask = (videoUrl: string, suffix = 'FETCH_REQUEST') => ({
    type: `YOUTUBEVIDEOINCHAPTERPAGE_${suffix}`,
    fetchId: 'one',
    params: { videoUrl },
  });
  const one = reduce(undefined, ask('a'));
  const two = reduce(one, ask('b'));
  expect(two).toEqual({ a: states.pending, b: states.pending });
  expect(two.a).toBe(one.a);
  for (const ignored of [ask(''), ask('c', 'FETCH_ERROR'), { type: 'YOUTUBEVIDEO_FETCH_REQUEST' }]) {
    expect(reduce(two, ignored)).toBe(two);
  }
});

test('another role gets nothing of a fetch under way, and fetches all again', () => {
  const reduce = keyedResourceReducer('youtubeVideoInChapterPage', ({ videoUrl }) => videoUrl);
  const state = { a: states.refreshing, b: states.pending, c: states.success } as never;
  expect(reduce(state, { type: 'USER_ACTIVE_ROLE_SWITCH' })).toEqual({
    a: { status: 'success', data: {} },
    b: { status: 'initial' },
    c: { status: 'success', data: {}, lastFetchError: error },
  });
  // If the list of students outlived a switch of roles, a coordinator would see only those whom they teach themselves.
  const ofTeacher = { status: 'success' as const, data: [], lastUpdated: earlier };
  expect(basicResourceReducer('students')(ofTeacher, { type: 'USER_ACTIVE_ROLE_SWITCH' })).toEqual(states.initial);
});

test('two keys: the other entries below the first one stay', () => {
  const reduce = doublyKeyedResourceReducer(
    'chapterExercisesResource',
    ({ collectionId }) => collectionId,
    ({ chapterId }) => chapterId,
  );
  const act = (chapterId: string, suffix: string) => ({
    type: `CHAPTEREXERCISESRESOURCE_${suffix}`,
    fetchId: 'one',
    params: { collectionId: 'k1', chapterId },
  });
  const state = [act('a', 'FETCH_REQUEST'), act('b', 'FETCH_REQUEST')].reduce(reduce, {});
  expect(state).toEqual({ k1: { a: states.pending, b: states.pending } });
  expect(reduce(state, act('c', 'FETCH_ERROR'))).toBe(state);
});

test('what comes back from storage can be fetched again', () => {
  const saved: ResourceState<number> = {
    status: 'success',
    data: 1,
    lastUpdated: earlier,
    fetchId: 'of an earlier run',
  };
  expect(resourcesTransformOut(saved, (data) => data + 1)).toEqual({
    status: 'success',
    data: 2,
    lastUpdated: earlier,
  });
  expect(resourcesTransformOut(states.refreshing)).toBeUndefined();
  expect(withoutUnfinishedFetch(states.refreshing)).toEqual({ ...settled, status: 'success' });
  expect(withoutUnfinishedFetch(states.pending)).toEqual(states.initial);
  expect(withoutUnfinishedFetch(states.success)).toBe(states.success);
});
