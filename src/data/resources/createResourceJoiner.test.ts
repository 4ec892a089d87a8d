/*
 * Checks how resources built from others take their status, data and errors from what they depend
 * on. The states are made by hand: a real store gives the initial one, and `stateWith` replaces
 * the subjects and the tags in it. `selectSubjects` has `selectTags` as its dependency, which lets
 * one pair of selectors serve for wrapped and for joined resources. The last test covers the
 * helpers that compare resources and find failed refreshes.
 */
import { device } from '@/platform/pretend/pretend';
import type { AppState } from '@/store/appReducer';
import { configureStore } from '@/store/configureStore';
import { createResourceJoiner, missingExercisesMessage } from './createResourceJoiner';
import { createResourceWrapper } from './createResourceWrapper';
import type { Resource } from './Resource';
import { areAllResourcesEquivalent, getComputedStatus, hasRefreshError } from './resourceStatus';
import type { ResourceState, ResourceStatus } from './state/resourceState';

let initial: AppState;
beforeAll(async () => {
  initial = (await configureStore()).getState();
});
beforeEach(() => {
  // Reports pile up in this one array, and a count below would otherwise include those of earlier
  // tests.
  device.told.length = 0;
});

type Stored = ResourceState<Record<string, never>>;
const stateWith = (subjectsResource: Stored, tagsResource: Stored): AppState => ({
  ...initial,
  subjectsResource,
  tagsResource,
});
const success: Stored = { status: 'success', data: {} };

const selectTags = createResourceWrapper('tagsResource', {}, (state) => state.tagsResource);
const selectSubjects = createResourceWrapper('subjectsResource', {}, (state) => state.subjectsResource, [selectTags]);

// The dependency matters until the resource has a status of its own: in the last row 'success'
// stands although the dependency has failed.
test.each<[ResourceStatus, ResourceStatus, ResourceStatus]>([
  ['initial', 'success', 'initial'],
  ['initial', 'refreshing', 'initial'],
  ['initial', 'initial', 'waiting_dependency'],
  ['initial', 'pending', 'waiting_dependency'],
  ['initial', 'transient_error', 'transient_error'],
  ['initial', 'permanent_error', 'permanent_error'],
  ['success', 'permanent_error', 'success'],
])('a resource in "%s" whose dependency is in "%s" shows "%s"', (own, dependency, shown) => {
  expect(selectSubjects(stateWith({ status: own }, { status: dependency })).status).toBe(shown);
});

// The rows fix a rank: a permanent error outweighs 'initial', which outweighs a transient error.
// An empty list counts as 'success', so a join without dependencies need not wait.
test.each<[ResourceStatus[], ResourceStatus]>([
  [[], 'success'],
  [['success', 'refreshing'], 'refreshing'],
  [['success', 'transient_error', 'initial'], 'initial'],
  [['pending', 'waiting_dependency'], 'pending'],
  [['waiting_dependency', 'transient_error'], 'waiting_dependency'],
  [['initial', 'permanent_error'], 'permanent_error'],
])('%j together are in "%s"', (statuses, status) => {
  expect(getComputedStatus(statuses.map((one) => ({ ...selectTags(initial), status: one })))).toBe(status);
});

describe('a joined resource', () => {
  const join = jest.fn((subjects: object, tags: object) => ({ subjects, tags }));
  const select = createResourceJoiner('joined', { id: 1 }, [selectSubjects, selectTags], (subjects, tags) =>
    join(subjects, tags),
  );

  test('has data once all it needs is there, and the first error', () => {
    const error = new Error('offline');
    // The tags still have their data while they refresh, so the join runs and the error goes along
    // with its result.
    expect(select(stateWith(success, { ...success, status: 'refreshing', lastFetchError: error }))).toMatchObject({
      status: 'refreshing',
      data: { subjects: {} },
      lastFetchError: error,
    });
    expect(select(stateWith(success, { status: 'pending' }))).not.toHaveProperty('data');
    const failed = select(stateWith({ status: 'pending' }, { status: 'permanent_error', lastFetchError: error }));
    expect([failed.status, failed.data, failed.lastFetchError]).toEqual(['permanent_error', undefined, error]);
  });

  test('is worked out once for each change of the data', () => {
    join.mockClear();
    // New objects, because the memo already knows `success.data` from the test before and would
    // answer without calling `join`.
    const [subjects, tags] = [
      { ...success, data: {} },
      { ...success, data: {} },
    ];
    const first = select(stateWith(subjects, tags));
    // The two states are different objects with the same parts, so the selector must compare the
    // parts.
    expect(select(stateWith(subjects, tags))).toBe(first);
    // The new status makes a new resource, but the data is the same, so three selects take one
    // call of `join`.
    const refreshing = select(stateWith(subjects, { ...tags, status: 'refreshing' }));
    expect(refreshing.data).toBe(first.data);
    expect(join).toHaveBeenCalledTimes(1);
  });

  test.each([
    [missingExercisesMessage, 0],
    ['no such syllabus', 1],
  ])('whose join throws "%s" fails for good', (message, reports) => {
    const failing = createResourceJoiner('failing', { name: 'x' }, [selectSubjects], () => {
      throw new Error(message);
    });
    // The name 'secret' would show up in the report if the data of a dependency were sent along.
    const secret = { ...success, data: { secret: {} as never } };
    expect(failing(stateWith(secret, success))).toMatchObject({
      status: 'permanent_error',
      lastFetchError: new Error(message),
    });
    expect(device.told).toHaveLength(reports);
    expect(JSON.stringify(device.told)).not.toContain('secret');
  });
});

test('the same data is known by name and params', () => {
  const make = (name: string, params: object): Resource => ({
    ...selectTags(initial),
    config: { name },
    params,
    __fetchable: false,
  });
  // `one` and `same` share this object, while `other` has an equal one of its own: params are
  // compared by identity, one level down.
  const interval = {};
  const [one, same, other] = [make('a', { interval }), make('a', { interval }), make('a', { interval: {} })];
  // A repeat does not count, so two of `one` match a single `same`.
  expect(areAllResourcesEquivalent([one, one], [same])).toBe(true);
  expect(areAllResourcesEquivalent([one], [other])).toBe(false);
  expect(areAllResourcesEquivalent([one], [same, other])).toBe(false);

  const failed = { ...same, status: 'success', lastFetchError: new Error() } as const;
  // The pair that counts is 'refreshing' in the first list and 'success' with an error in the
  // second. With 'pending' or 'transient_error' instead, the answer is false.
  expect(hasRefreshError([{ ...one, status: 'refreshing' }], [failed])).toBe(true);
  expect(hasRefreshError([{ ...one, status: 'pending' }], [failed])).toBe(false);
  expect(hasRefreshError([{ ...one, status: 'refreshing' }], [{ ...failed, status: 'transient_error' }])).toBe(false);
});
