import * as fs from 'node:fs';
import { isEqual } from 'es-toolkit';
import { folders } from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { type AppState, appReducer } from '../appReducer';
import { type AppStore, configureStore } from '../configureStore';
import { makeUser } from '../fixtures';
import { unsentSlices } from '../unsent/setAside';
import { AsyncStorageBackend } from './AsyncStorageBackend';
import { type PersistedPath, persistedPaths } from './persistedPaths';
import { CacheStorage, storageFactory } from './storages';
import { getStoredUser, removeStoredUser, setStoredUserTagsAndTagKinds } from './storedUser';
import { keepDevice, killApp, leaveApp, startApp, valueAt } from './testing/killApp';
import { essay, workOnEveryPath, writeEverywhere } from './testing/workOnEveryPath';

// The process dies, or an operation is refused, at each step that writes. No path of the state may lose its value.

jest.useFakeTimers({
  now: new Date('2024-03-04T10:00:00Z'),
  doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'],
});
jest.mock('@/platform/random', () => ({ ...jest.requireActual<object>('@/platform/random'), uuid: () => 'session' }));

const ana = makeUser();
const bia = makeUser({ membershipId: 'bia', name: 'Bia' });
const initial = appReducer(undefined, { type: 'PRIME_STATE' });

async function work(store: AppStore, word: 'old' | 'new') {
  for (const action of workOnEveryPath(word)) store.dispatch(action);
  // Makes the values long. Changes of a long value lie in a file of their own, and must not be lost either.
  if (word === 'old') for (const action of writeEverywhere('year', essay)) store.dispatch(action);
  await leaveApp();
}

const total = { killPoints: 0, refusals: 0, lost: 0 };
afterAll(() => {
  process.stdout.write(`▸ kill points ${total.killPoints}, refusals ${total.refusals}, paths lost ${total.lost}\n`);
});

interface Outcome {
  path: string;
  /** Whether the value is the one from before, the one after a run without a failure, or that of an unused app. */
  isOld: boolean;
  isNew: boolean;
  isUnused: boolean;
  /** Membership id of the stored user. */
  signedIn?: string;
}

/** Plays `act` again and again from the same stored data, and fails it at another step each time. */
async function failAtEachStep(act: () => Promise<void>, isSound = ({ isOld, isNew }: Outcome) => isOld || isNew) {
  const restore = await keepDevice();
  const before = (await startApp()).getState();

  async function play(how: 'kill' | 'half' | 'refuse', at: number) {
    await killApp();
    await restore();
    const steps: string[] = [];
    const died = device.cut((step) => {
      steps.push(step);
      if (steps.length !== at) return undefined;
      return how === 'kill' ? 'before' : how;
    });
    await Promise.race([died, act().catch(() => undefined)]);
    return { steps, state: (await startApp()).getState() };
  }

  const { steps, state: after } = await play('kill', 0);
  async function judge(how: 'kill' | 'half' | 'refuse', at: number) {
    const { state } = await play(how, at);
    const signedIn = (await getStoredUser())?.membershipId;
    const lost = persistedPaths.filter(({ path }) => {
      const is = (other: AppState) => isEqual(valueAt(state, path), valueAt(other, path));
      return !isSound({ path, isOld: is(before), isNew: is(after), isUnused: is(initial), signedIn });
    });
    total[how === 'refuse' ? 'refusals' : 'killPoints'] += 1;
    total.lost += lost.length;
    return lost.map(({ path }) => `${path}: ${how} at ${steps[at - 1]}`);
  }

  const lost: string[] = [];
  for (const [index, step] of steps.entries()) {
    // A kill after a step is not tried: it leaves the same behind as a kill before the next step.
    lost.push(...(await judge('kill', index + 1)), ...(await judge('refuse', index + 1)));
    if (step.startsWith('write ')) lost.push(...(await judge('half', index + 1)));
  }
  expect(steps.length).toBeGreaterThan(30);
  expect(lost).toEqual([]);
}

beforeEach(async () => {
  await setStoredUserTagsAndTagKinds(ana, [], []);
  await work(await startApp(), 'old');
});

/** The app is opened again, and its user signed in. */
async function openApp(): Promise<AppStore> {
  const store = await configureStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: ana });
  return store;
}

test('while every path is saved', () => failAtEachStep(async () => work(await openApp(), 'new')));

test('while a start moves what earlier versions and a killed run have left', async () => {
  await work(await startApp(), 'new');
  const { getState } = await startApp();
  const entries = new AsyncStorageBackend();
  const makeOlder = async ({ path, storage, storedAs = path }: PersistedPath) => {
    const text = JSON.stringify(valueAt(getState(), path));
    await storageFactory(storage).removeItem(storedAs);
    await (storage === 'data' ? entries : new CacheStorage()).setItem(storedAs, text);
  };
  await Promise.all(persistedPaths.map(makeOlder));
  fs.mkdirSync(`${folders.documents}/drafts`, { recursive: true });
  fs.writeFileSync(`${folders.documents}/drafts/1`, '{"@saved":{"hal');

  await failAtEachStep(async () => {
    await openApp();
    await leaveApp();
  });
  const moved = (await startApp()).getState();
  for (const { path } of persistedPaths) {
    expect([path, valueAt(moved, path)]).toEqual([path, valueAt(getState(), path)]);
  }
  expect(await entries.getAllKeys()).toEqual([]);
});

const outliving = ['activeSessionId', 'localActivityAnswers', 'openSignups'];

test('while somebody signs out: then nothing of theirs shows any more', () =>
  failAtEachStep(
    async () => {
      const store = await openApp();
      await removeStoredUser();
      store.dispatch({ type: 'LOGOUT_SUCCESS' });
      await leaveApp();
    },
    ({ path, isOld, isNew, isUnused, signedIn }) => {
      if (signedIn || outliving.includes(path)) return isOld;
      return path === 'setAside' ? isNew : isUnused;
    },
  ));

test('while somebody goes back to another membership: each finds what it had, and nothing of the other', async () => {
  const store = await openApp();
  store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia });
  const answer = { activityId: 'c', exerciseId: 'two', questionId: null, memberId: 'bia', textAnswer: 'bia' };
  store.dispatch({ type: 'NEW_CHAPTER_ANSWER', answer });
  store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: ana });
  await leaveApp();

  const common = [...outliving, 'features.featuresByMembershipId', 'onboardingStatusResource'];
  const unsent: string[] = ['setAside', ...unsentSlices];
  await failAtEachStep(
    async () => {
      const store = await openApp();
      await setStoredUserTagsAndTagKinds(bia, [], []);
      store.dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia });
      store.dispatch({ type: 'CHANGE_FONT_SCALE', newScale: 2 });
      await leaveApp();
    },
    ({ path, isOld, isNew, isUnused, signedIn }) => {
      if (signedIn === 'ana') return isOld;
      return isNew || (isUnused && !unsent.includes(path)) || (isOld && common.includes(path));
    },
  );
});
