import { chapterCacheSize } from '@/common/constants';
import { eventBus } from '@/common/eventBus';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { getAvailableStorageSpaceMB, MIN_STORAGE_SPACE_MB } from '@/common/storageQuota';
import { safelyCallFunction } from '@/common/utils';
import type { Dispatch } from '@/store/deferredActions';
import { bundlesRootFolder, isHeld, removeUnheld } from './bundleFolders';
import { type ChapterKey, chapterFolder, removeChapterFiles } from './chapterFiles';
import { chapters, contentDatabase, type StoredChapter } from './contentDatabase';

export const canCache = async () => (await getAvailableStorageSpaceMB()) > MIN_STORAGE_SPACE_MB;

export const getPinnedChapters = (collectionId?: string): StoredChapter[] =>
  contentDatabase.db.find(chapters, { pinned: true, ...(collectionId !== undefined && { collectionId }) }).all();

/** Without one, or while the database cannot be read, a chapter opens all the same: its folder tells enough. */
export function findRecord({ id, collectionId }: ChapterKey): StoredChapter | undefined {
  try {
    return contentDatabase.db.find(chapters, { id, collectionId }).first();
  } catch (error) {
    logError(error);
    return undefined;
  }
}

export const isChapterPinned = (chapter: ChapterKey) => findRecord(chapter)?.pinned ?? false;

export function recordAccess({ id, collectionId }: ChapterKey, dispatch: Dispatch): void {
  expireCache(dispatch).catch(logError);
  safelyCallFunction(() => {
    const { db } = contentDatabase;
    db.write(() => db.save(chapters, { id, collectionId, lastAccessDate: new Date() }));
  });
}

const isUnused = (chapter: ChapterKey) => !isHeld(chapterFolder(chapter));

/** Keeps the chapters opened last, beside the pinned ones. */
export async function expireCache(dispatch: Dispatch): Promise<void> {
  const unpinned = contentDatabase.db.find(chapters, { pinned: false });
  if (unpinned.count() <= chapterCacheSize) return;
  const outdated = unpinned.sortedBy('lastAccessDate', 'down').slice(chapterCacheSize).all().filter(isUnused);
  await removeChapters(outdated, dispatch);
}

/** Removes chapters, those opened longest ago first, until so much is free or nothing is left. */
export async function shrinkCache(targetMB: number, dispatch?: Dispatch): Promise<void> {
  while ((await getAvailableStorageSpaceMB()) < targetMB) {
    if (!(await removeOneChapter(dispatch))) return;
  }
}

/** Runs beside a download, and never fails. */
export async function makeRoomForChapters(dispatch: Dispatch): Promise<void> {
  try {
    const availableStorageSpace = await getAvailableStorageSpaceMB();
    if (availableStorageSpace >= MIN_STORAGE_SPACE_MB) return;
    eventBus.emit('storage.quota.depleted', { availableStorageSpace, context: 'Downloading Chapter' });
    await shrinkCache(MIN_STORAGE_SPACE_MB, dispatch);
  } catch (error) {
    logError(error);
    captureException(error, {
      level: 'warning',
      tags: { location: 'actions/chapter' },
      extra: { context: 'Unable to either detect available free storage space or increase it' },
    });
  }
}

async function removeChapters(removed: StoredChapter[], dispatch?: Dispatch): Promise<void> {
  const { db } = contentDatabase;
  db.write(() => {
    for (const { id } of removed) db.remove(db.find(chapters, { id }));
  });
  for (const { id, collectionId } of removed) dispatch?.({ type: 'CHAPTER_FILES_REMOVED', id, collectionId });
  await Promise.all(removed.map(removeChapterFiles));
}

async function removeOneChapter(dispatch?: Dispatch): Promise<boolean> {
  const oldest = (pinned: boolean) =>
    contentDatabase.db.find(chapters, { pinned }).sortedBy('lastAccessDate', 'up').all().find(isUnused);
  const chapter = oldest(false) ?? oldest(true);
  if (!chapter) {
    await removeUnheld(bundlesRootFolder);
    return false;
  }
  const { id, collectionId, pinned } = chapter;
  if (pinned) dispatch?.({ type: 'CHAPTER_UNPINNED', id, collectionId });
  await removeChapters([chapter], dispatch);
  return true;
}
