import { User } from '@/model/models/User';
import { device } from '@/platform/pretend/pretend';
import { type AppStore, configureStore } from '@/store/configureStore';
import { createResourceWrapper } from './createResourceWrapper';
import { type FetchOptions, fetchResources, getFetchableDependencies } from './fetchResources';
import type { JoinedResource, Resource, WrappedResource } from './Resource';
import { resourceConfigs } from './resourceConfigs';
import type { ResourceState } from './state/resourceState';

const ana = User.load({ token: 'Bearer ana', membershipId: 'ana', organizationId: 'org', roles: ['teacher'] });
const rui = User.load({ ...ana, token: 'Bearer rui', membershipId: 'rui' });

/** Each call makes an equal record anew, as another screen's selector would. */
const subjects = ({ getState }: AppStore) =>
  createResourceWrapper('subjectsResource', {}, (state) => state.subjectsResource)(getState());

const subject = (name: string) => ({ id: 's', name, color: '#000' });
const reply = (body: unknown) => new Response(JSON.stringify(body));
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

let store: AppStore;
/** All requests that were sent, the oldest first, each with what answers it. */
let requests: { token: string | null; answer: (response: Response) => void }[];

beforeEach(async () => {
  store = await configureStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: ana });
  requests = [];
  device.told.length = 0;
  device.school(
    ({ headers }) => new Promise((answer) => requests.push({ token: headers.get('Authorization'), answer })),
  );
});

// Answers the requests that are still open: the timers of their time limits would run on after the test.
afterEach(() => {
  for (const { answer } of requests) answer(reply([]));
});

const fetch = (resources: Resource[] = [subjects(store)], options?: FetchOptions) =>
  fetchResources(resources, store.dispatch, store.getState().user, options);
const reports = () => device.told.filter(({ call }) => call === 'exception');

test('one request serves all who ask, before and after it went out', async () => {
  const early = subjects(store);
  const asked = [fetch(), fetch()];
  await settle();
  expect(subjects(store).status).toBe('pending');
  asked.push(fetch([early]), fetch([subjects(store)], { force: true }));
  expect(requests).toHaveLength(1);
  requests[0]?.answer(reply([subject('Artes')]));
  await Promise.all(asked);
  expect(subjects(store)).toMatchObject({ status: 'success', data: { s: { name: 'Artes' } } });
  await fetch();
  expect(requests).toHaveLength(1);
});

test.each([
  ['refused', () => new Response('{}', { status: 404 }), 'transient_error', 0],
  ['unreadable', () => reply('Segredo'), 'permanent_error', 1],
])('a reply that is %s', async (_, answer, status, reported) => {
  const first = fetch();
  await settle();
  requests[0]?.answer(answer());
  await first;
  expect(subjects(store)).toMatchObject({ status, lastFetchError: expect.any(Error) });
  expect(reports()).toHaveLength(reported);
  expect(JSON.stringify(reports())).not.toContain('Segredo');

  const second = fetch();
  await settle();
  requests[1]?.answer(reply([subject('Artes')]));
  await second;
  const refresh = fetch([subjects(store)], { force: true });
  await settle();
  expect(subjects(store)).toMatchObject({ status: 'refreshing', data: { s: { name: 'Artes' } } });
  requests[2]?.answer(answer());
  await refresh;
  expect(subjects(store)).toMatchObject({ status: 'success', lastFetchError: expect.any(Error) });

  // After a failed refresh, a screen that shows the old data waits a while before it asks by itself.
  const stale = { ...subjects(store), lastUpdated: new Date(0).toISOString() };
  await fetch([stale], { isUnasked: true });
  expect(requests).toHaveLength(3);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  void fetch([stale], { isUnasked: true });
  now.mockRestore();
  await settle();
  expect(requests).toHaveLength(4);
});

test('who comes in a moment after a failure waits, unless the line has returned since', async () => {
  const failed = fetch();
  await settle();
  requests[0]?.answer(new Response('', { status: 503 }));
  await failed;
  await fetch([subjects(store)], { isVisit: true });
  expect(requests).toHaveLength(1);
  store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false });
  await settle();
  store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: true });
  void fetch([subjects(store)], { isVisit: true });
  await settle();
  expect(requests).toHaveLength(2);
});

test('signed out, a resource waits and nothing is reported', async () => {
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  await fetch();
  expect(subjects(store).status).toBe('waiting_dependency');
  expect([requests.length, reports().length]).toEqual([0, 0]);
});

test.each([
  ['the next person', () => store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: rui }), 'Bearer rui'],
  [
    'the same person, signed in again',
    () => {
      store.dispatch({ type: 'LOGOUT_SUCCESS' });
      store.dispatch({ type: 'LOGIN_SUCCESS', data: ana });
    },
    'Bearer ana',
  ],
  [
    'the same person after a clean-up',
    () => store.dispatch({ type: 'APP_STATE_CLEANUP_REQUESTED_BY_PROFILE_EDIT' }),
    'Bearer ana',
  ],
])('%s gets a fetch of their own, and nothing of the earlier one', async (_, change, token) => {
  const stale = fetch();
  await settle();
  change();
  const fresh = fetch();
  await settle();
  expect(requests.map((request) => request.token)).toEqual(['Bearer ana', token]);
  requests[0]?.answer(reply([subject('Old')]));
  await stale;
  expect(subjects(store)).toMatchObject({ status: 'pending' });
  requests[1]?.answer(reply([subject('New')]));
  await fresh;
  expect(subjects(store)).toMatchObject({ status: 'success', data: { s: { name: 'New' } } });
});

test('a fetch that had not begun when its person left sends nothing', async () => {
  const stale = fetch();
  store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: rui });
  await stale;
  expect([requests.length, subjects(store).status]).toEqual([0, 'initial']);
});

describe('what is due', () => {
  const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
  const make = (
    state: Partial<ResourceState>,
    maxAge?: number,
    dependencies: WrappedResource['dependencies'] = [],
  ): WrappedResource => ({
    ...subjects(store),
    status: 'success',
    ...state,
    dependencies,
    config: { ...resourceConfigs.subjectsResource, maxAge },
  });
  const hour = 3_600_000;

  test.each<[string, () => WrappedResource, { force: boolean } | undefined, number]>([
    ['59 minutes old, fresh for an hour', () => make({ lastUpdated: minutesAgo(59) }, hour), undefined, 0],
    ['the same, by force', () => make({ lastUpdated: minutesAgo(59) }, hour), { force: true }, 1],
    ['60 minutes old', () => make({ lastUpdated: minutesAgo(60) }, hour), undefined, 1],
    ['never fresh', () => make({ lastUpdated: minutesAgo(0) }), undefined, 1],
    ['always fresh', () => make({ lastUpdated: minutesAgo(1e6) }, Number.POSITIVE_INFINITY), undefined, 0],
    ['written under a clock that ran ahead', () => make({ lastUpdated: minutesAgo(-1e6) }, hour), undefined, 1],
    ['failed for now', () => make({ status: 'transient_error', lastUpdated: minutesAgo(1) }, hour), undefined, 1],
    ['refreshing, by force', () => make({ status: 'refreshing' }), { force: true }, 0],
    [
      'older than its dependency',
      () =>
        make({ lastUpdated: minutesAgo(9) }, hour, [
          { ...make({ lastUpdated: minutesAgo(1) }, hour), params: { other: true } },
        ]),
      undefined,
      1,
    ],
    [
      'its dependency not there, by force',
      () => make({}, hour, [{ ...make({ status: 'pending' }), params: { other: true } }]),
      { force: true },
      0,
    ],
  ])('%s', async (_, resource, options, count) => {
    void fetch([resource()], options);
    await settle();
    expect(requests).toHaveLength(count);
  });

  test('a joined resource is walked through, and each dependency comes once', () => {
    const [a, b, c] = ['a', 'b', 'c'].map((name) => ({ ...make({}), params: { name } }));
    if (!a || !b || !c) throw new Error();
    const joined: JoinedResource = {
      status: 'initial',
      params: {},
      config: { name: 'joined' },
      dependencies: [
        { ...a, dependencies: [c] },
        { ...b, dependencies: [{ ...c }] },
      ],
      __isResource: true,
      __fetchable: false,
    };
    expect(getFetchableDependencies([joined]).map(({ params }) => params)).toEqual([a, c, b].map((one) => one.params));
  });
});

test('a loader with actions of its own is joined too, but never by the next person', async () => {
  const load = jest.fn(() => async () => settle());
  const chapter: WrappedResource = {
    ...subjects(store),
    config: { name: 'chapterResource', useCustomActions: true, getter: load },
  };
  const asked = [fetch([chapter]), fetch([{ ...chapter }])];
  await new Promise((resolve) => setTimeout(resolve));
  asked.push(fetch([chapter]));
  expect(load).toHaveBeenCalledTimes(1);
  store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: rui });
  asked.push(fetch([chapter]));
  await Promise.all(asked);
  expect(load).toHaveBeenCalledTimes(2);
  expect(subjects(store).status).toBe('initial');
});

test('what is asked for together begins together: a screen that draws in between would never come to rest', async () => {
  const keys = Array.from({ length: 60 }, (_, index) => `exercise-${index}`);
  const getState = (key: string) => store.getState().exerciseBundleResources[key];
  const exercises = keys.map((key) =>
    createResourceWrapper('exerciseFromBundleResource', { key, exerciseBundleUriByPixelRatio: {} }, () =>
      getState(key),
    )(store.getState()),
  );
  const begun: number[] = [];
  const stop = store.subscribe(() => {
    if (begun.length === 0) queueMicrotask(() => begun.push(keys.filter(getState).length));
  });
  void fetch(exercises);
  await settle();
  stop();
  expect(begun[0]).toBe(60);
});
