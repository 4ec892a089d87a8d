import { limitAsync, mapValues, partition } from 'es-toolkit';
import { invariant } from '@/common/invariant';
import { within } from '@/common/promiseUtils';
import { captureException } from '@/common/reports/captureException';
import { createRequestQueue } from '@/data/network/requestQueue';
import { User } from '@/model/models/User';
import * as appState from '@/platform/appState';
import type { AppState } from '../appReducer';
import type { GetState } from '../deferredActions';
import { setAside, unsentSlices } from '../unsent/setAside';
import { AnswerSaver } from './AnswerSaver';
import { type BeforeSaveChange, longestReadMs, PathSaver } from './PathSaver';
import { type PersistedPath, persistedPaths } from './persistedPaths';
import { keepWith } from './saveNow';
import { storageFactory } from './storages';
import { latestAnswers, only } from './transforms';

/** What changes within it is one write. */
const collectMs = 300;
const retryMs = 5000;
const readsAtOnce = 2;
/** For so long nobody has answered anything: then there is time to save all answers. */
const pauseMs = 30_000;

/** Whose state lies on the device. */
const ownerPath: PersistedPath = { path: 'user.membershipId', storage: 'data', transformOut: only('string') };
/** Whose unsent work lies there. When the member changes, it changes hands before all else does. */
const unsentOwnerPath: PersistedPath = { path: 'unsentOwner', storage: 'data', transformOut: only('string') };
const latestAnswersPath: PersistedPath = { path: 'latestAnswers', storage: 'data', transformOut: latestAnswers };
const ownPaths = [ownerPath, unsentOwnerPath, latestAnswersPath];
const knownKeys = new Set([...ownPaths, ...persistedPaths].map(({ path }) => path));

interface Store {
  getState: GetState;
  subscribe(listener: () => void): unknown;
}

/** Brings the saved paths back at the start, and keeps them on the device from then on. */
export function createPersistence(initial: AppState, beforeSaveChange: BeforeSaveChange) {
  const storages = { data: storageFactory('data'), cache: storageFactory('cache') };
  const saverOf = (path: PersistedPath) =>
    new PathSaver(path, { ...initial, latestAnswers: [] }, storages[path.storage], beforeSaveChange);
  const savers = persistedPaths.map(saverOf);
  const ownerSaver = saverOf(ownerPath);
  const unsentOwnerSaver = saverOf(unsentOwnerPath);
  const latestAnswersSaver = saverOf(latestAnswersPath);
  const isNamed =
    (...names: string[]) =>
    ({ path: { path } }: PathSaver) =>
      names.includes(path);
  const [unsentSavers, otherSavers] = partition(savers, isNamed(...unsentSlices));
  const [asideSavers, others] = partition(otherSavers, isNamed('setAside'));
  const [[answers, localActivityAnswers], freeSavers] = partition(others, isNamed('answers', 'localActivityAnswers'));
  invariant(answers && localActivityAnswers, 'The answers are saved');
  const answerSaver = new AnswerSaver({ answers, localActivityAnswers }, latestAnswersSaver);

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
      const { path, storage } = saver.path;
      const listed = await entries[storage].catch(() => null);
      if (!listed || listed.has(path)) await saver.readBack();
    };
    // A phone reads one file after another, and a slow one must not count those that wait as unreadable.
    const readInTurn = limitAsync(readEntry, readsAtOnce);
    await Promise.all([ownerSaver, unsentOwnerSaver, latestAnswersSaver, ...savers].map((saver) => readInTurn(saver)));
    const state = { ...initial, user: User.load({ membershipId: ownerSaver.latest as string | undefined }) };
    for (const saver of savers) saver.putInto(state);
    const restored = { ...state, ...answerSaver.layOver(state) };
    // Without an entry of its own it is theirs whose all else is.
    const unsentOwner = unsentOwnerSaver.latest as string | undefined;
    const isTheirs = !unsentOwner || unsentOwner === state.user.membershipId;
    return isTheirs ? restored : { ...initial, ...setAside(restored, unsentOwner) };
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
    let pause: ReturnType<typeof setTimeout> | undefined;
    let owner = restored.user.membershipId;
    let hasOwnerLeft = false;

    function collect() {
      const state = store.getState();
      const changes = [...unsentSavers, ...asideSavers, ...freeSavers].map((saver) => saver.take(state));
      if (answerSaver.take(state)) {
        changes.push('soon');
        clearTimeout(pause);
        pause = setTimeout(() => saveAll(true), pauseMs);
      }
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
      if (changes.includes('now') || (isDue && isHidden)) void saveAll(isHidden);
      else if (isDue) timer ??= setTimeout(saveAll, collectMs);
    }

    async function saveAll(isPause = false) {
      clearTimeout(timer);
      timer = undefined;
      const results = await Promise.all([
        saveUnsent(),
        answerSaver.save(isPause),
        ...freeSavers.map((saver) => saver.save()),
      ]);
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
      // The answers are set aside at the first pause.
      hasUnread: async () =>
        [latestAnswersSaver, ...savers].some((saver) => saver.isUnread) || storages.data.hasAside(),
    });
    appState.onChange((now) => {
      if (now !== 'active') void saveAll(true);
    });
    collect();
    // What the start found unreadable, or of an earlier version, is due without any change.
    timer ??= setTimeout(saveAll, collectMs);
  }

  return { readBack, watch };
}
