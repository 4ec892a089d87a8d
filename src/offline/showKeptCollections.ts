import { isEmptyObject } from 'es-toolkit';
import { logError } from '@/common/reports/log';
import type { Collection } from '@/model/records/chapter';
import { getCollections } from '@/store/collections/getCollections';
import type { Deferred } from '@/store/deferredActions';
import { matchKeptReply } from './collectionReplies';
import { describeChaptersOnDevice, listCollectionsOnDevice } from './collectionsOnDevice';
import {
  indexAddress,
  type ListedCollection,
  listAddress,
  listedBefore,
  markPinned,
  readList,
  toCollection,
} from './listedCollections';

/** Shows the collections of the last run: chapters on the device must not wait for a school that may never answer. */
export const showKeptCollections = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const kept: Collection[] = [];
  for (const listed of (await readKeptList().catch(logError)) ?? (await listCollectionsOnDevice())) {
    const collection = (await readKeptIndex(listed).catch(logError)) ?? (await readFolder(listed));
    if (collection.chapterDescriptions.length > 0) kept.push(collection);
    if (!listedBefore().has(listed.id)) listedBefore().set(listed.id, listed);
  }
  // The school's own answer may have come meanwhile.
  if (kept.length === 0 || !isEmptyObject(getCollections(getState()).objects)) return;
  dispatch({ type: 'COLLECTIONS_RECEIVED', collections: kept.map(markPinned) });
};

async function readKeptList(): Promise<ListedCollection[] | undefined> {
  const list = await matchKeptReply(listAddress);
  return list && readList(await list.json());
}

async function readKeptIndex(listed: ListedCollection): Promise<Collection | undefined> {
  const index = await matchKeptReply(indexAddress(listed.id));
  return index && toCollection(listed, index);
}

const readFolder = async ({ id, displayName, year, chapterIds }: ListedCollection): Promise<Collection> => ({
  id,
  displayName,
  year,
  chapterDescriptions: await describeChaptersOnDevice(id, chapterIds),
});
