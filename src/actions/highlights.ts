import { uniqBy } from 'es-toolkit';
import { platformUrl } from '@/common/constants';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { highlightsSyncRequestQueue } from '@/data/network/requestQueue';
import { chapterHighlightAdapter } from '@/model/adapters/chapterHighlightAdapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightAnchor } from '@/model/records/highlight';
import { uuid } from '@/platform/random';
import type { Deferred } from '@/store/deferredActions';
import { tell } from './ask';
import { requireInterval } from './selectedInterval';

export const createHighlight =
  (
    syllabusId: string,
    chapterId: string,
    content: string,
    highlightedPart: string | null,
    initialIndex: number | null,
    finalIndex: number | null,
    shared: boolean,
    anchor: HighlightAnchor | null | undefined,
    color: string | null,
  ): Deferred<void> =>
  (dispatch, getState) => {
    dispatch({
      type: 'CREATE_CHAPTER_HIGHLIGHT',
      highlightId: uuid(),
      syllabusId,
      chapterId,
      content,
      highlightedPart,
      initialIndex,
      finalIndex,
      shared,
      anchor,
      color,
      ...requireInterval(getState()),
    });
    dispatch(syncChapterHighlights());
  };

export const updateHighlight =
  (
    highlightId: string,
    comment: string | null,
    hashtags: string[],
    shared: boolean,
    color: string | null,
  ): Deferred<void> =>
  (dispatch) => {
    dispatch({ type: 'UPDATE_HIGHLIGHT', highlightId, color, comment, hashtags, shared });
    dispatch(syncChapterHighlights());
  };

export const deleteHighlight =
  ({ id }: Pick<ChapterHighlight, 'id'>): Deferred<void> =>
  (dispatch) => {
    dispatch({ type: 'DELETE_CHAPTER_HIGHLIGHT', highlightId: id });
    dispatch(syncChapterHighlights());
  };

/** Sends the marked highlights, after the requests on highlights that are already queued. Rejects when one failed. */
export const syncChapterHighlights = (): Deferred<Promise<void>> => (dispatch, getState) => {
  const done = highlightsSyncRequestQueue(async () => {
    // Read only now: the syncs before this one may have sent them.
    const intervals = Object.values(getState().chapterHighlightsResourceBySyllabusInterval);
    const highlights = intervals.flatMap(({ data }) => Object.values(data ?? {}));
    const waiting = highlights.filter(({ syncStatus }) => Object.values(syncStatus).includes(true));
    const outcomes = await Promise.allSettled(uniqBy(waiting, ({ id }) => id).map((one) => dispatch(send(one))));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
  });
  // Nobody has to wait for it: what fails keeps its mark, and goes with the next sync.
  done.catch(() => undefined);
  return done;
};

const send =
  (highlight: ChapterHighlight): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { id: highlightId, color, comment, hashtags, shared, syncStatus } = highlight;
    const request = (method: string, body?: object) =>
      tell(getState().user, platformUrl + path`/highlights/${highlightId}`, { method, body, timeout: 30_000 });

    if (syncStatus.needsDelete) {
      await request('DELETE').catch((error: unknown) => {
        const isGone = readRefusal(error).status === 404;
        if (!isGone) throw error;
      });
      dispatch({ type: 'DELETE_CHAPTER_HIGHLIGHT_REMOTE', highlightId });
    } else if (syncStatus.needsCreate) {
      await request('PUT', chapterHighlightAdapter.toRemote(highlight));
      dispatch({ type: 'CREATE_CHAPTER_HIGHLIGHT_REMOTE', highlightId, originalHighlight: highlight });
    } else {
      await request('PATCH', { color, comment, hashtags, shared });
      dispatch({ type: 'UPDATE_HIGHLIGHT_REMOTE', highlightId, originalHighlight: highlight });
    }
  };
