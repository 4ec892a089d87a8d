import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { chapterRatingAdapter } from '@/model/adapters/chapterRatingAdapter';
import { listOf } from '@/model/adapters/readers';
import type { ChapterRatingData } from '@/model/records/studentGroup';
import type { Deferred } from '@/store/deferredActions';
import { ask } from './ask';
import { MissingIntervalError, requireInterval } from './selectedInterval';

const readRatings = listOf(chapterRatingAdapter.fromRemote);

export const fetchChapterRatings = (): Deferred<Promise<ChapterRatingData[]>> => async (dispatch, getState) => {
  try {
    const chapterRatings = readRatings(await ask(getState().user, `${platformUrl}/chapter-ratings/for-me`));
    dispatch({ type: 'CHAPTER_RATINGS_FETCH_SUCCESS', chapterRatings });
    return chapterRatings;
  } catch (error) {
    dispatch({ type: 'CHAPTER_RATING_FETCH_FAILED', error });
    throw error;
  }
};

interface NewChapterRating {
  chapterId: string;
  collectionId: string;
  syllabusId: string;
  comment?: string | null;
  /** The number of stars. The rating screen sends `likes` and `dislikes` instead. */
  rating?: number | null;
  likes?: string[];
  dislikes?: string[];
}

/** Resolves with the reply as received. */
export const createChapterRating =
  ({ chapterId, collectionId, syllabusId, ...opinion }: NewChapterRating): Deferred<Promise<unknown>> =>
  async (dispatch, getState) => {
    try {
      const params = requireInterval(getState(), 'SyllabusInterval is not defined');
      const address = platformUrl + path`/collection/${collectionId}/chapter/${chapterId}/chapter-rating`;
      const { comment, rating, likes, dislikes } = opinion;
      const body = { comment, rating, likes, dislikes, syllabus_id: syllabusId };
      const reply = await ask(getState().user, address, { method: 'PUT', body });
      dispatch({
        type: 'CREATE_CHAPTER_RATING_SUCCESS',
        chapterRating: chapterRatingAdapter.fromRemote(reply),
        params,
      });
      return reply;
    } catch (error) {
      const told = error instanceof MissingIntervalError ? error.message : error;
      dispatch({ type: 'CREATE_CHAPTER_RATING_FAILED', error: told });
      throw error;
    }
  };
