import { changeEntry, changeItems } from '@/common/changes';
import { keyById } from '@/common/keyById';
import type { Collection } from '@/model/records/chapter';
import type { AppAction } from '../actionTable';
import type { Failed, Nothing } from '../payloads';

export interface CollectionActions {
  COLLECTIONS_REQUESTED: Nothing;
  /** The fraction that is loaded, from 0 to 1. */
  LOADING_COLLECTIONS_PROGRESS: { progress: number };
  /** Only collections that are new to the store, or that have changed. */
  COLLECTIONS_RECEIVED: { collections: Collection[] };
  COLLECTIONS_RECEIVE_ERROR: Failed;
}

export interface Collections {
  /** ISO time. */
  lastUpdated: string | null;
  /** ISO time. Absent once a load succeeds. */
  lastFailedAt?: string;
  /** Whether a load has succeeded. Stays true if a later one fails. */
  fetched: boolean;
  loading: boolean;
  error: boolean;
  objects: Record<string, Collection>;
}

const notLoaded: Collections = { lastUpdated: null, fetched: false, loading: false, error: false, objects: {} };

function collections(state = notLoaded, action: AppAction): Collections {
  switch (action.type) {
    case 'COLLECTIONS_REQUESTED':
      return { ...state, loading: true, error: false };
    case 'COLLECTIONS_RECEIVED': {
      const received = keyById(action.collections);
      const objects = action.collections.length > 0 ? { ...state.objects, ...received } : state.objects;
      return { lastUpdated: new Date().toISOString(), fetched: true, loading: false, error: false, objects };
    }
    case 'COLLECTIONS_RECEIVE_ERROR':
      return { ...state, loading: false, error: true, lastFailedAt: new Date().toISOString() };
    case 'CHAPTER_PINNED':
    case 'CHAPTER_UNPINNED': {
      const objects = pin(state.objects, action, action.type === 'CHAPTER_PINNED');
      return objects === state.objects ? state : { ...state, objects };
    }
    default:
      return state;
  }
}

const pin = (objects: Collections['objects'], chapter: { id: string; collectionId: string }, pinned: boolean) =>
  changeEntry(objects, chapter.collectionId, (collection) => {
    if (!collection) return collection;
    const chapterDescriptions = changeItems(collection.chapterDescriptions, (description) =>
      description.id === chapter.id && description.pinned !== pinned ? { ...description, pinned } : description,
    );
    return chapterDescriptions === collection.chapterDescriptions ? collection : { ...collection, chapterDescriptions };
  });

const loadingCollectionsProgress = (state = 0, action: AppAction) =>
  action.type === 'LOADING_COLLECTIONS_PROGRESS' ? action.progress : state;

export const collectionSlices = { collections, loadingCollectionsProgress };
