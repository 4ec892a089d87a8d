import { mapAsync } from 'es-toolkit';
import { platformUrl } from '@/common/constants';
import { logError } from '@/common/reports/log';
import { getDevicePixelRatio } from '@/common/styles/getDevicePixelRatio';
import { path } from '@/data/network/address';
import { asSent, fields, mapOf, text } from '@/model/adapters/readers';
import type { ExerciseSolution } from '@/model/records/exercise';
import { send } from '@/platform/network/http';
import type { Deferred } from '@/store/deferredActions';
import type { ChapterKey } from './chapterFiles';
import { httpCache } from './httpCache';
import { loadExerciseSolutionFromBundle } from './loadExerciseFromBundle';

const failureText = (error: unknown) => `Failed to fetch chapter exercise solutions: ${error}`;

/** Never fails: a chapter can be read without its solutions. */
export const loadChapterSolutions = (chapter: ChapterKey, syllabusId: string): Deferred<Promise<void>> =>
  syllabusId ? loadForSyllabus(chapter.id, syllabusId) : loadForPreview(chapter);

const loadForSyllabus =
  (chapterId: string, syllabusId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const ofSyllabus = { chapterId, syllabusId };
    dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_REQUESTED', ...ofSyllabus });
    try {
      const { membershipId, token = '' } = getState().user;
      const address = platformUrl + path`/syllabi/${syllabusId}/chapters/${chapterId}/exercise-solutions`;
      const person = { 'X-User-Membership-Id': membershipId };
      const cache = await httpCache.open('exercise-solution-bundle-uris');

      const reply = await request(address, { Authorization: token, ...person }).catch(logError);
      if (reply?.ok) cache.put(address, reply.clone()).catch(logError);
      // Only a reply to the same person counts.
      const found = reply?.ok
        ? reply
        : await cache.match(new Request(address, { headers: { Vary: 'X-User-Membership-Id', ...person } }));
      if (!found) {
        const error = 'could not be retrieved neither from server nor cache';
        dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_ERROR', ...ofSyllabus, error });
        return;
      }
      const exerciseSolutionById = await loadSolutions(found);
      dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED', ...ofSyllabus, exerciseSolutionById });
    } catch (error) {
      dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_ERROR', ...ofSyllabus, error: failureText(error) });
    }
  };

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
      const exerciseSolutionById = await loadSolutions(reply);
      dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_RECEIVED', ...ofCollection, exerciseSolutionById });
    } catch (error) {
      dispatch({ type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_ERROR', ...ofCollection, error: failureText(error) });
    }
  };

/** Without the headers and the query of the app's other requests. Gives up after 30 s. */
async function request(address: string, headers: Record<string, string>): Promise<Response> {
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), 30_000);
  try {
    return await send(address, { headers: { Accept: 'application/json', ...headers }, signal: stop.signal });
  } finally {
    clearTimeout(timer);
  }
}

async function loadSolutions(reply: Response): Promise<Record<string, ExerciseSolution>> {
  const addresses = fields(JSON.parse(await reply.text()))('solution_by_exercise_id', mapOf(asSent<object>));
  const density = `${getDevicePixelRatio()}.0`;
  const solutions = await mapAsync(
    Object.entries(addresses),
    async ([exerciseId, bundles]) => {
      const address = (bundles as Record<string, unknown>)[density];
      return [exerciseId, await loadExerciseSolutionFromBundle(exerciseId, text(address))] as const;
    },
    { concurrency: 4 },
  );
  return Object.fromEntries(solutions);
}
