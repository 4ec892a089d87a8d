import { platformUrl } from '@/common/addresses';
import { logError } from '@/common/reports/log';
import { xhr } from '@/data/network/xhr';
import type { Deferred } from '@/store/deferredActions';
import { getPinnedChapters, makeRoomToKeep } from './chapterCache';
import { chapters, contentDatabase } from './contentDatabase';

/**
 * Pins a chapter for offline use, unless space is short, and says whether it did. Unpinned chapters make room for it.
 * This downloads nothing: the files come when somebody opens the chapter, at the latest.
 */
export const pinChapter =
  (chapterId: string, collectionId: string): Deferred<Promise<boolean>> =>
  async (dispatch) => {
    const hasSpace = await makeRoomToKeep({ id: chapterId, collectionId }, ({ pinned }) => !pinned, dispatch);
    if (hasSpace) dispatch(setPinned(chapterId, collectionId, true));
    return hasSpace;
  };

/** The files stay as long as those of any other unpinned chapter. */
export const unpinChapter =
  (chapterId: string, collectionId: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch(setPinned(chapterId, collectionId, false));
  };

/** Pins or unpins a chapter. Makes no room for its files: `pinChapter` does. */
export const setPinned =
  (id: string, collectionId: string, pinned: boolean): Deferred<void> =>
  (dispatch) => {
    const { db } = contentDatabase;
    db.write(() => db.save(chapters, { id, collectionId, pinned }));
    dispatch(saveChaptersPinnedByUser(collectionId)).catch(logError);
    dispatch({ type: pinned ? 'CHAPTER_PINNED' : 'CHAPTER_UNPINNED', id, collectionId });
  };

/** Tells the school which chapters of the collection are pinned on this device. */
export const saveChaptersPinnedByUser =
  (collectionId: string): Deferred<Promise<unknown>> =>
  async (_, getState) =>
    xhr(`${platformUrl}/chapters/downloaded`, {
      method: 'PUT',
      headers: { Authorization: getState().user.token ?? '' },
      body: JSON.stringify({
        collection_id: collectionId,
        chapter_ids: getPinnedChapters(collectionId).map(({ id }) => id),
      }),
    });
