import { platformUrl } from '@/common/addresses';
import { logError } from '@/common/reports/log';
import { xhr } from '@/data/network/xhr';
import type { Deferred } from '@/store/deferredActions';
import { getPinnedChapters, makeRoomToKeep } from './chapterCache';
import { chapters, contentDatabase } from './contentDatabase';

/**
 * Keeps a chapter on the device, unless space is short, and says whether it does. Those that nobody keeps make room for it.
 * Its files come when it is loaded.
 */
export const pinChapter =
  (chapterId: string, collectionId: string): Deferred<Promise<boolean>> =>
  async (dispatch) => {
    const hasSpace = await makeRoomToKeep({ id: chapterId, collectionId }, ({ pinned }) => !pinned, dispatch);
    if (hasSpace) dispatch(setPinned(chapterId, collectionId, true));
    return hasSpace;
  };

/** The files stay for now, as those of any chapter that was read. */
export const unpinChapter =
  (chapterId: string, collectionId: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch(setPinned(chapterId, collectionId, false));
  };

/** Of a chapter whose room is made. */
export const setPinned =
  (id: string, collectionId: string, pinned: boolean): Deferred<void> =>
  (dispatch) => {
    const { db } = contentDatabase;
    db.write(() => db.save(chapters, { id, collectionId, pinned }));
    dispatch(saveChaptersPinnedByUser(collectionId)).catch(logError);
    dispatch({ type: pinned ? 'CHAPTER_PINNED' : 'CHAPTER_UNPINNED', id, collectionId });
  };

/** Tells the platform which chapters of the collection this device keeps. */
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
