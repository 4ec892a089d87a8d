import { mapAsync } from 'es-toolkit';
import { platformUrl } from '@/common/addresses';
import { within } from '@/common/promiseUtils';
import { logError } from '@/common/reports/log';
import { getDevicePixelRatio } from '@/common/styles/getDevicePixelRatio';
import { path } from '@/data/network/address';
import { refusePageReply } from '@/data/network/refusePage';
import { asSent, fields, mapOf, text } from '@/model/adapters/readers';
import type { User } from '@/model/models/User';
import type { ExerciseSolution } from '@/model/records/exercise';
import { send } from '@/platform/network/http';
import { type ChapterExerciseSolutions, getSolutionsKey } from '@/store/chapters/chapterExerciseSolutions';
import type { Deferred } from '@/store/deferredActions';
import type { ChapterKey } from './chapterFiles';
import { createSharedWork } from './createSharedWork';
import { httpCache } from './httpCache';
import { inThisRun } from './inThisRun';
import { loadExerciseSolutionFromBundle } from './loadExerciseFromBundle';

/** Each solution is loaded by itself: if one fails, the others still come. */
interface Solutions {
  found: Record<string, ExerciseSolution>;
  /** Why a solution could not be loaded. If several failed, the first error. */
  error?: unknown;
}

const failureText = (error: unknown) => `Failed to fetch chapter exercise solutions: ${error}`;

/** Never fails: how it ended stands in the store. Without a syllabus, the chapter is a preview. */
export const loadChapterSolutions = (chapter: ChapterKey, syllabusId: string): Deferred<Promise<void>> =>
  syllabusId ? loadForSyllabus(chapter.id, syllabusId) : loadForPreview(chapter);

/** Loads a chapter's solutions, unless they are there or on their way. */
export const loadMissingSolutions =
  ({ id, collectionId }: ChapterKey, syllabusId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const key = getSolutionsKey({ chapterId: id, syllabusId, collectionId });
    const status = getState().chapterExerciseSolutions[key]?.status;
    if (status === 'success' || status === 'pending') return;
    await dispatch(loadChapterSolutions({ id, collectionId }, syllabusId));
  };

const reload =
  (isWanted: (held: ChapterExerciseSolutions) => boolean): Deferred<void> =>
  (dispatch, getState) => {
    for (const { place } of Object.values(getState().chapterExerciseSolutions).filter(isWanted)) {
      const { chapterId: id, syllabusId = '', collectionId = '' } = place;
      dispatch(loadChapterSolutions({ id, collectionId }, syllabusId)).catch(logError);
    }
  };

/** Called when the device is online again. */
export const reloadFailedSolutions = () => reload(({ status }) => status === 'error');

/** For a chapter that was downloaded anew: it may have new questions. */
export const reloadSolutionsOf = (chapter: ChapterKey) => reload(({ place }) => place.chapterId === chapter.id);

/** In ms. If the school has not answered by then, what the device holds is shown until it does. */
export const patience = 3000;

const loadForSyllabus =
  (chapterId: string, syllabusId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const ofSyllabus = { chapterId, syllabusId };
    dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_REQUESTED', ...ofSyllabus });
    const fetching = dispatch(fetchForSyllabus(chapterId, syllabusId));
    await within(patience, fetching).catch(async () => {
      const held = await readHeldSolutions(getState().user, chapterId, syllabusId).catch(logError);
      if (!held) return fetching;
      const isWaiting = getState().chapterExerciseSolutions[getSolutionsKey(ofSyllabus)]?.status === 'pending';
      if (!isWaiting) return;
      dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED', ...ofSyllabus, exerciseSolutionById: held.found });
    });
  };

const fetchForSyllabus =
  (chapterId: string, syllabusId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const ofSyllabus = { chapterId, syllabusId };
    try {
      const solutions = await fetchSyllabusSolutions(getState().user, chapterId, syllabusId);
      if (!solutions) {
        const error = 'could not be retrieved neither from server nor cache';
        dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_ERROR', ...ofSyllabus, error });
        return;
      }
      const { found, error } = solutions;
      dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED', ...ofSyllabus, exerciseSolutionById: found });
      if (error) throw error;
    } catch (error) {
      dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_ERROR', ...ofSyllabus, error: failureText(error) });
    }
  };

const underWay = inThisRun(createSharedWork<string, Solutions | null>);

/** Also keeps the solutions on the device. Null if neither the school nor the device can tell which solutions exist. */
export const fetchSyllabusSolutions = (user: User, chapterId: string, syllabusId: string) =>
  underWay()(JSON.stringify([user.membershipId, syllabusId, chapterId]), async () => {
    const address = getAddress(chapterId, syllabusId);
    const headers = { Authorization: user.token ?? '', 'X-User-Membership-Id': user.membershipId };
    const reply = await request(address, headers).catch(logError);
    if (!reply?.ok) return readHeldSolutions(user, chapterId, syllabusId);
    const cache = await openCache();
    cache.put(ofPerson(address, user), reply.clone()).catch(logError);
    return readSolutions(reply, chapterId);
  });

const getAddress = (chapterId: string, syllabusId: string) =>
  platformUrl + path`/syllabi/${syllabusId}/chapters/${chapterId}/exercise-solutions`;

const openCache = () => httpCache.open('exercise-solution-bundle-uris');

/** Adds the person: the cache keeps one reply for each address, and whoever shares the device would replace it. */
const ofPerson = (address: string, { membershipId }: User) => `${address}#${encodeURIComponent(membershipId)}`;

/** Only a reply to the same person counts. */
async function readHeldSolutions(user: User, chapterId: string, syllabusId: string) {
  const address = getAddress(chapterId, syllabusId);
  const headers = { Vary: 'X-User-Membership-Id', 'X-User-Membership-Id': user.membershipId };
  const cache = await openCache();
  // Earlier versions kept the reply under the bare address.
  const held = (await cache.match(ofPerson(address, user))) ?? (await cache.match(new Request(address, { headers })));
  return held ? readSolutions(held, chapterId) : null;
}

const loadForPreview =
  ({ id: chapterId, collectionId }: ChapterKey): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const ofCollection = { chapterId, collectionId };
    dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_REQUESTED', ...ofCollection });
    try {
      const address = platformUrl + path`/collection/${collectionId}/chapters/${chapterId}/exercise-solutions`;
      const reply = await request(address, { Authorization: getState().user.token ?? '' });
      if (!reply.ok) {
        const error = `${reply.status} - ${reply.statusText}`;
        dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_ERROR', ...ofCollection, error });
        return;
      }
      const { found, error } = await readSolutions(reply, chapterId);
      dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_RECEIVED', ...ofCollection, exerciseSolutionById: found });
      if (error) throw error;
    } catch (error) {
      dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_ERROR', ...ofCollection, error: failureText(error) });
    }
  };

/** The service expects no headers and no query about the app here: `xhr` would add them. Gives up after 30 s. */
async function request(address: string, headers: Record<string, string>): Promise<Response> {
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), 30_000);
  try {
    const reply = await send(address, { headers: { Accept: 'application/json', ...headers }, signal: stop.signal });
    if (reply.ok) await refusePageReply(reply);
    return reply;
  } finally {
    clearTimeout(timer);
  }
}

async function readSolutions(reply: Response, chapterId: string): Promise<Solutions> {
  const addresses = fields(JSON.parse(await reply.text()))('solution_by_exercise_id', mapOf(asSent<object>));
  const density = `${getDevicePixelRatio()}.0`;
  const solutions: Solutions = { found: {} };
  const load = async ([exerciseId, bundles]: [string, object]) => {
    try {
      const address = text((bundles as Record<string, unknown>)[density]);
      solutions.found[exerciseId] = await loadExerciseSolutionFromBundle(exerciseId, address, chapterId);
    } catch (error) {
      solutions.error ??= error;
    }
  };
  await mapAsync(Object.entries(addresses), load, { concurrency: 4 });
  return solutions;
}
