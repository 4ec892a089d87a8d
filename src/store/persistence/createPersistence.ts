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

/** Changes within this time are saved together. */
const collectMs = 300;
const retryMs = 5000;
const readsAtOnce = 2;

/** Whose state lies on the device. */
const ownerPath: PersistedPath = { path: 'user.membershipId', storage: 'data', transformOut: only('string') };
/** Whose unsent work lies on the device. It is saved with that work (`saveUnsent`), but `ownerPath` last of all. */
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
  /**
   * Saves unsent work so that it is always somewhere on the device, even if the app is killed. Work that moves from its
   * slices to `setAside`, or back, is first saved in its new place, and only then removed from the old one.
   */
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

  /** Never rejects. The restored user has nothing but the id, which tells whose state it is. */
  async function readBack(): Promise<AppState> {
    // With the lists of keys, only paths that have an entry are read. If a list fails, all its paths are read.
    const entries = mapValues(storages, async (storage) => new Set(await within(longestReadMs, storage.getAllKeys())));
    const readEntry = async (saver: PathSaver) => {
      const listed = await entries[saver.path.storage].catch(() => null);
      if (!listed || saver.entry.keys.some((key) => listed.has(key))) await saver.readBack();
    };
    // Each read has a time limit, and a phone reads one file after another: if all were asked for at once, a slow one
    // would use up the time of the others.
    const readInTurn = limitAsync(readEntry, readsAtOnce);
    await Promise.all(allSavers.map((saver) => readInTurn(saver)));
    const state = { ...initial, user: User.load({ membershipId: ownerSaver.latest as string | undefined }) };
    for (const saver of savers) saver.putInto(state);
    // Without an entry that names its owner, unsent work belongs to the person whose state the rest is.
    const unsentOwner = unsentOwnerSaver.latest as string | undefined;
    const isTheirs = !unsentOwner || unsentOwner === state.user.membershipId;
    return forgetPast(isTheirs ? state : { ...initial, ...setAside(state, unsentOwner) });
  }

  /**
   * Removes unreadable entries, and those of paths that are no more. They still hold data of an owner who has signed
   * out, or switched to another membership.
   */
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
      // Timers stop while the app is hidden, so it saves at once.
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

    /** Saves the owner last of all, so that a kill on the way never gives one person's paths to another. */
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
    // The first save needs no change: it moves unreadable entries to a folder apart, and rewrites old formats.
    timer ??= setTimeout(saveAll, collectMs);
  }

  return { readBack, watch };
}
