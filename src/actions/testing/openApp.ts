import { contentDatabase } from '@/offline/contentDatabase';
import { device } from '@/platform/pretend/pretend';
import { configureStore } from '@/store/configureStore';
import { removeStoredUser } from '@/store/persistence/storedUser';
import { openSchool } from '../../../school/testing';
import { loadUserInitialData } from '../initialData';

/** Whether the app gives up a request within `ms` if the school says nothing. */
export async function failsWithin(ms: number, ask: () => Promise<unknown>): Promise<boolean> {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  const fail = jest.fn();
  ask().catch(fail);
  await jest.advanceTimersByTimeAsync(ms);
  jest.useRealTimers();
  return fail.mock.calls.length > 0;
}

/** Stops the date on a Tuesday at ten, for tests that compare states or speak of days. Timers go on. */
export function stopClock() {
  const timers = [
    'setTimeout',
    'clearTimeout',
    'setInterval',
    'clearInterval',
    'setImmediate',
    'clearImmediate',
  ] as const;
  jest.useFakeTimers({
    now: new Date('2026-05-12T10:00:00'),
    doNotFake: [...timers, 'nextTick', 'queueMicrotask', 'performance', 'hrtime'],
  });
}

/** The real store before anybody signs in, with a school in memory. A sign-in loads the user's data, as in the app. */
export async function openApp() {
  const school = openSchool();
  let events = 0;
  let release = (): void => {
    throw new Error('No request was held back');
  };
  let heldPath: string | null = null;

  device.school(async (request) => {
    events += 1;
    const reply = await school.fetch(request);
    if (heldPath !== null && request.url.includes(heldPath)) {
      heldPath = null;
      await new Promise<void>((resolve) => {
        release = resolve;
      });
    }
    return reply;
  });

  contentDatabase.setup();
  await removeStoredUser();
  const store = await configureStore();
  let wasLoggedIn = false;
  store.subscribe(() => {
    events += 1;
    const { loggedIn } = store.getState().authentication;
    if (loggedIn === wasLoggedIn) return;
    wasLoggedIn = loggedIn;
    if (loggedIn) store.dispatch(loadUserInitialData());
  });

  return {
    school,
    store,
    dispatch: store.dispatch,
    state: store.getState,

    /** Waits until nothing happens any more. */
    async settle() {
      for (let before = -1; before !== events; ) {
        before = events;
        // In small steps: on a busy machine one long wait may end before the app has had its turn.
        for (let steps = 8; steps > 0; steps -= 1) await new Promise((resolve) => setTimeout(resolve, 1));
      }
    },
    /** The school does what the next request with `path` in its address asks, but answers it only on `release`. */
    holdBack(path: string) {
      heldPath = path;
    },
    release: () => release(),
  };
}
