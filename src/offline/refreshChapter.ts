import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { loadChapterForCollection, notInCollection } from './loadChapterForCollection';
import { loadChapterPreview } from './loadChapterPreview';

const heldChapter = (state: AppState, chapterId: string, collectionId: string) =>
  state.chaptersByCollection[collectionId]?.[chapterId]?.object;

/** Asks the school anew for a chapter that is open. */
export const refreshChapter =
  (chapterId: string, collectionId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const held = heldChapter(getState(), chapterId, collectionId);
    if (!held) return;
    const isDraft = Boolean(held.isDraft);
    try {
      await dispatch(loadChapterForCollection(chapterId, collectionId, '', true, isDraft));
    } catch (error) {
      if (!(error instanceof Error) || error.message !== notInCollection) throw error;
      await dispatch(loadChapterVersion(chapterId, held.versionId, isDraft));
    }
  };

/** Puts the draft in the place of the published chapter that is open, or the other way round. */
export const changeViewingDraft =
  (chapterId: string, collectionId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const held = heldChapter(getState(), chapterId, collectionId);
    if (!held) return;
    const { versionId } = held;
    const chapter = await loadChapterPreview(getState().user, { chapterId, versionId, isDraft: !held.isDraft });
    dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId, chapter });
  };

/** Loads one version of a chapter. The caller need not know its collection. */
export const loadChapterVersion =
  (chapterId: string, versionId: string, isDraft: boolean): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'CHAPTER_FOR_COLLECTION_REQUESTED', id: chapterId, versionId });
    try {
      const chapter = await loadChapterPreview(getState().user, { chapterId, versionId, isDraft });
      dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId: chapter.collectionId, chapter });
    } catch (error) {
      dispatch({ type: 'CHAPTER_FOR_COLLECTION_ERROR', chapterId, collectionId: 'error', error });
    }
  };
