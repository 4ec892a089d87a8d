import { logError } from '@/common/reports/log';
import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterDescription } from '@/model/records/chapter';
import type { AppState } from '@/store/appReducer';
import { getCollections } from '@/store/collections/getCollections';
import type { Deferred, Dispatch } from '@/store/deferredActions';
import { whileHolding } from './bundleFolders';
import { expireCache, isChapterPinned, makeRoomForChapters } from './chapterCache';
import { type ChapterKey, chapterFolder, downloadChapter, readChapter, removeLeftDownloads } from './chapterFiles';
import { chapters, contentDatabase } from './contentDatabase';
import { loadChapterPreview } from './loadChapterPreview';
import { loadChapterSolutions } from './loadChapterSolutions';

/** The message of the one error that the loader rejects with. */
export const notInCollection = 'ChapterDescription is not present in collection';

/** How long a chapter waits for its solutions. Later ones are still received. */
const solutionsWaitMs = 5000;

/**
 * Puts a chapter into the store: from the device, else from its archive. `forceCurrent` and `isDraft` ask the platform
 * for a preview instead.
 */
export const loadChapterForCollection =
  (
    chapterId: string,
    collectionId: string,
    syllabusId = '',
    forceCurrent = false,
    isDraft = false,
  ): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const chapter = { id: chapterId, collectionId };
    try {
      const description = findDescription(getState(), chapter);
      if (forceCurrent || isDraft) {
        dispatch({ type: 'CHAPTER_FOR_COLLECTION_REQUESTED', ...chapter });
        const { versionId } = description;
        const pinned = isChapterPinned(chapter);
        const preview = await loadChapterPreview(getState().user, { chapterId, versionId, isDraft, pinned });
        dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId, chapter: preview });
        return;
      }
      const { href } = description._links.bundle;
      const isReady = () => getState().chaptersByCollection[collectionId]?.[chapterId]?.ready && isFresh(chapter, href);
      await whileHolding(chapterFolder(chapter), async () => {
        const wasReady = isReady();
        recordAccess(chapter);
        if (wasReady) return;
        await Promise.all([
          removeLeftDownloads(),
          settledWithin(solutionsWaitMs, dispatch(loadChapterSolutions(chapter, syllabusId))),
        ]);
        // Another load may have brought it meanwhile.
        if (!isReady()) await loadOnce(chapter, href, dispatch);
      });
    } catch (error) {
      dispatch({ type: 'CHAPTER_FOR_COLLECTION_ERROR', chapterId, collectionId, error });
      if (error instanceof Error && error.message === notInCollection) throw error;
    }
  };

function findDescription(state: AppState, { id, collectionId }: ChapterKey): ChapterDescription {
  const collection = getCollections(state).objects[collectionId];
  if (!collection) throw new Error(`The collection ${collectionId} is not loaded`);
  const description = collection.chapterDescriptions.find((one) => one.id === id);
  if (!description) throw new Error(notInCollection);
  return description;
}

/** Whether the device holds the version that the collection names. */
const isFresh = (chapter: ChapterKey, href: string) =>
  contentDatabase.db.find(chapters, { ...chapter, href }).count() > 0;

function recordAccess(chapter: ChapterKey): void {
  const { db } = contentDatabase;
  expireCache().catch(logError);
  db.write(() => db.save(chapters, { ...chapter, lastAccessDate: new Date() }));
}

/** Resolves with the work, or after the time. */
const settledWithin = (ms: number, work: Promise<unknown>) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, ms);
    work.finally(() => {
      clearTimeout(timer);
      resolve();
    });
  });

interface Load {
  /** Of whoever asked last: the one who began it may have signed out. */
  dispatch: Dispatch;
  /** An old copy, to be read until the new one is there. */
  copy?: Chapter;
  done: Promise<void>;
}
const underWay = new Map<string, Load>();

function loadOnce(chapter: ChapterKey, href: string, dispatch: Dispatch): Promise<void> {
  const folder = chapterFolder(chapter);
  const known = underWay.get(folder);
  if (known?.copy) {
    dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId: chapter.collectionId, chapter: known.copy });
  } else dispatch({ type: 'CHAPTER_FOR_COLLECTION_REQUESTED', ...chapter });
  if (known) {
    known.dispatch = dispatch;
    return known.done;
  }
  const load: Load = { dispatch, done: Promise.resolve() };
  underWay.set(folder, load);
  load.done = loadFiles(chapter, href, load).finally(() => underWay.delete(folder));
  return load.done;
}

async function loadFiles(chapter: ChapterKey, href: string, load: Load): Promise<void> {
  const { id: chapterId, collectionId } = chapter;
  const receive = (received: Chapter) =>
    load.dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId, chapter: received });
  const toChapter = (json: unknown) => chapterAdapter.fromRemote(fixRemoteChapter(json, isChapterPinned(chapter)));

  const isCurrent = isFresh(chapter, href);
  // An old copy is shown meanwhile only when it was meant to stay.
  if (isCurrent || isChapterPinned(chapter)) {
    const copy = await readChapter(chapter).then(toChapter).catch(logError);
    if (copy) {
      receive(copy);
      if (isCurrent) return;
      load.copy = copy;
    }
  }

  makeRoomForChapters(load.dispatch);
  const onProgress = (progress: number) =>
    load.dispatch({ type: 'CHAPTER_FOR_COLLECTION_PROGRESS', chapterId, collectionId, progress });
  try {
    receive(await downloadChapter(chapter, href, onProgress, toChapter));
  } catch (error) {
    load.dispatch({ type: 'CHAPTER_FOR_COLLECTION_ERROR', chapterId, collectionId, error });
    receive(toChapter(await readChapter(chapter)));
  }
}
