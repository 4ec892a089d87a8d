import { baseCollectionBundleURL, platformUrl } from '@/common/addresses';
import { logError } from '@/common/reports/log';
import { path } from '@/data/network/address';
import { bundleIndexToChapterDescriptions } from '@/model/adapters/bundleIndexToChapterDescriptions';
import { asSent, fields, label, listOf, optional, text, textOrNumber } from '@/model/adapters/readers';
import type { ChapterDescription, Collection } from '@/model/records/chapter';
import { getPinnedChapters } from './chapterCache';
import { inThisRun } from './inThisRun';

/** An entry of the school's list of collections. */
export interface ListedCollection {
  id: string;
  displayName: string;
  year?: Collection['year'];
  /** The chapters that the school may read. */
  chapterIds: string[];
}

export const readList = listOf((json): ListedCollection => {
  const read = fields(json);
  return {
    id: read('id', text),
    displayName: read('display_name', label),
    year: read('year', optional(textOrNumber)),
    chapterIds: Object.keys(read('chapter_info', asSent<object>)),
  };
});

export const listAddress = `${platformUrl}/collections`;
export const indexAddress = (id: string) => baseCollectionBundleURL + path`/${id}/learning-objects/lo_index.v3.json`;

/**
 * The list entries from which the store's collections were made, keyed by id. The next load compares the new entries
 * with them, and keeps the collections that have not changed.
 */
export const listedBefore = inThisRun(() => new Map<string, ListedCollection>());

export async function toCollection(listed: ListedCollection, index: Response): Promise<Collection> {
  const { id, displayName, year, chapterIds } = listed;
  const eTag = index.headers.get('ETag');
  const readableIds = new Set(chapterIds);
  const descriptions = bundleIndexToChapterDescriptions(await index.json());
  return { id, displayName, year, eTag, chapterDescriptions: descriptions.filter((one) => readableIds.has(one.id)) };
}

/**
 * Marks the pinned chapters: those that somebody keeps on the device. Called last, since somebody may pin a chapter
 * while the collections are loading.
 */
export function markPinned(collection: Collection): Collection {
  const pinnedIds = new Set(readPinnedIds(collection.id));
  const mark = (chapter: ChapterDescription) => ({ ...chapter, pinned: pinnedIds.has(chapter.id) });
  return { ...collection, chapterDescriptions: collection.chapterDescriptions.map(mark) };
}

/** Empty if the database cannot be read. The chapters can be opened all the same. */
function readPinnedIds(collectionId: string): string[] {
  try {
    return getPinnedChapters(collectionId).map(({ id }) => id);
  } catch (error) {
    logError(error);
    return [];
  }
}
