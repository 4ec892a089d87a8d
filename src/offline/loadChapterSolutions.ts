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

/** Each solution comes by itself: one that is missing costs the others nothing. */
interface Solutions {
  found: Record<string, ExerciseSolution>;
  /** Of the first that did not come. */
  error?: unknown;
}

const failureText = (error: unknown) => `Failed to fetch chapter exercise solutions: ${error}`;

/** Never fails: how it ended stands in the store. A preview belongs to no syllabus. */
export const loadChapterSolutions = (chapter: ChapterKey, syllabusId: string): Deferred<Promise<void>> =>
  syllabusId ? loadForSyllabus(chapter.id, syllabusId) : loadForPreview(chapter);

/** Asks for those alone that are neither there nor on their way. */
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

/** When the line has returned. */
export const reloadFailedSolutions = () => reload(({ status }) => status === 'error');

/** For a chapter that was downloaded anew: it may have new questions. */
export const reloadSolutionsOf = (chapter: ChapterKey) => reload(({ place }) => place.chapterId === chapter.id);

/** After so many ms without a word from the school, what the device holds will do until it speaks. */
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

/** Brings them to the device too. Null when neither the school nor the device knows which they are. */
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

/** The cache keeps one reply for each address: without this one, whoever shares the device would replace it. */
const ofPerson = (address: string, { membershipId }: User) => `${address}#${encodeURIComponent(membershipId)}`;

/** Only a reply to the same person counts. */
async function readHeldSolutions(user: User, chapterId: string, syllabusId: string) {
  const address = getAddress(chapterId, syllabusId);
  const headers = { Vary: 'X-User-Membership-Id', 'X-User-Membership-Id': user.membershipId };
  const cache = await openCache();
  // Earlier versions kept it under the bare address.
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

/** Without the headers and the query of the app's other requests. Gives up after 30 s. */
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
