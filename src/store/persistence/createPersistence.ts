import { limitAsync, mapValues, partition } from 'es-toolkit';
import { within } from '@/common/promiseUtils';
import { captureException } from '@/common/reports/captureException';
import { createRequestQueue } from '@/data/network/requestQueue';
import { User } from '@/model/models/User';
import * as appState from '@/platform/appState';
import type { AppState } from '../appReducer';
import type { GetState } from '../deferredActions';
import { setAside, unsentSlices } from '../unsent/setAside';
import { forgetPast } from './forgetPast';
import { type BeforeSaveChange, longestReadMs } from './PathEntry';
import { PathSaver } from './PathSaver';
import { type PersistedPath, persistedPaths } from './persistedPaths';
import { keepWith } from './saveNow';
import { storageFactory } from './storages';
import { only } from './transforms';

/** What changes within it is one write. */
const collectMs = 300;
const retryMs = 5000;
const readsAtOnce = 2;

/** Whose state lies on the device. */
const ownerPath: PersistedPath = { path: 'user.membershipId', storage: 'data', transformOut: only('string') };
/** Whose unsent work lies there. When the member changes, it changes hands before all else does. */
const unsentOwnerPath: PersistedPath = { path: 'unsentOwner', storage: 'data', transformOut: only('string') };

interface Store {
  getState: GetState;
  subscribe(listener: () => void): unknown;
}

/** Brings the saved paths back at the start, and keeps them on the device from then on. */
export function createPersistence(initial: AppState, beforeSaveChange: BeforeSaveChange) {
  const storages = { data: storageFactory('data'), cache: storageFactory('cache') };
  const saverOf = (path: PersistedPath) => new PathSaver(path, initial, storages[path.storage], beforeSaveChange);
  const savers = persistedPaths.map(saverOf);
  const ownerSaver = saverOf(ownerPath);
  const unsentOwnerSaver = saverOf(unsentOwnerPath);
  const allSavers = [ownerSaver, unsentOwnerSaver, ...savers];
  const knownKeys = new Set(allSavers.flatMap(({ entry }) => entry.keys));
  const isNamed =
    (...names: string[]) =>
    ({ path: { path } }: PathSaver) =>
      names.includes(path);
  const [unsentSavers, otherSavers] = partition(savers, isNamed(...unsentSlices));
  const [asideSavers, freeSavers] = partition(otherSavers, isNamed('setAside'));

  const queueUnsent = createRequestQueue();
  /** What is set aside lies there before its slices lose it, and leaves once they have it back. */
  const saveUnsent = () =>
    queueUnsent(async () => {
      const isOfAnother = () => unsentOwnerSaver.saved && unsentOwnerSaver.saved !== unsentOwnerSaver.latest;
      const steps = [
        () => asideSavers.map((saver) => saver.saveAdded()),
        () => (isOfAnother() ? unsentSavers.map((saver) => saver.clear()) : []),
        () => [unsentOwnerSaver.save()],
        () => unsentSavers.map((saver) => saver.save()),
        () => asideSavers.map((saver) => saver.save()),
      ];
      for (const step of steps) if ((await Promise.all(step())).includes(false)) return false;
      return true;
    });

  /** Never rejects. The user has only the id that tells whose state it is. */
  async function readBack(): Promise<AppState> {
    // Two lists spare a look-up for each path that has no entry. Without a list, every path is looked up.
    const entries = mapValues(storages, async (storage) => new Set(await within(longestReadMs, storage.getAllKeys())));
    const readEntry = async (saver: PathSaver) => {
      const listed = await entries[saver.path.storage].catch(() => null);
      if (!listed || saver.entry.keys.some((key) => listed.has(key))) await saver.readBack();
    };
    // A phone reads one file after another, and a slow one must not count those that wait as unreadable.
    const readInTurn = limitAsync(readEntry, readsAtOnce);
    await Promise.all(allSavers.map((saver) => readInTurn(saver)));
    const state = { ...initial, user: User.load({ membershipId: ownerSaver.latest as string | undefined }) };
    for (const saver of savers) saver.putInto(state);
    // Without an entry of its own it is theirs whose all else is.
    const unsentOwner = unsentOwnerSaver.latest as string | undefined;
    const isTheirs = !unsentOwner || unsentOwner === state.user.membershipId;
    return forgetPast(isTheirs ? state : { ...initial, ...setAside(state, unsentOwner) });
  }

  /** What was set aside, and entries of paths that are no more: they hold the last owner's data too. */
  async function removeLeftovers(): Promise<void> {
    try {
      for (const storage of Object.values(storages)) {
        await storage.removeAside();
        await storage.prune((await storage.getAllKeys()).filter((key) => !knownKeys.has(key)));
      }
    } catch (error) {
      captureException(error, {
        level: 'warning',
        tags: { location: 'store/persistence' },
        extra: { context: 'Unable to remove what a clean-up leaves behind' },
      });
    }
  }

  function watch(store: Store, restored: AppState): void {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let retry: ReturnType<typeof setTimeout> | undefined;
    let owner = restored.user.membershipId;
    let hasOwnerLeft = false;

    function collect() {
      const state = store.getState();
      const changes = [...unsentSavers, ...asideSavers, ...freeSavers].map((saver) => saver.take(state));
      const { membershipId } = state.user;
      unsentOwnerSaver.take({ unsentOwner: membershipId });
      if (membershipId !== owner) {
        changes.push('soon');
        hasOwnerLeft ||= Boolean(owner);
        owner = membershipId;
      }
      const isDue = changes.includes('soon');
      // A hidden app has no timers.
      const isHidden = appState.current() === 'background';
      if (changes.includes('now') || (isDue && isHidden)) void saveAll();
      else if (isDue) timer ??= setTimeout(saveAll, collectMs);
    }

    async function saveAll() {
      clearTimeout(timer);
      timer = undefined;
      const results = await Promise.all([saveUnsent(), ...freeSavers.map((saver) => saver.save())]);
      results.push(await saveOwner());
      clearTimeout(retry);
      if (results.includes(false)) retry = setTimeout(saveAll, retryMs);
    }

    /** Last of all, so that a kill on the way never gives one person's paths to another. */
    async function saveOwner(): Promise<boolean> {
      if (hasOwnerLeft) {
        hasOwnerLeft = false;
        await removeLeftovers();
      }
      if (savers.some((saver) => saver.isOutdated)) return false;
      ownerSaver.take(store.getState());
      return ownerSaver.save();
    }

    store.subscribe(collect);
    keepWith(store.getState, {
      save: saveAll,
      hasUnread: async () => savers.some((saver) => saver.isUnread) || storages.data.hasAside(),
    });
    appState.onChange((now) => {
      if (now !== 'active') void saveAll();
    });
    collect();
    // What the start found unreadable, or of an earlier version, is due without any change.
    timer ??= setTimeout(saveAll, collectMs);
  }

  return { readBack, watch };
}
