import { omit } from 'es-toolkit';
import type { ChapterRecord } from '@/model/models/Chapter';
import type { AppAction } from '../actionTable';

export interface ChapterLoad {
  /** There is a chapter to show. */
  ready?: boolean;
  /** The last load failed. */
  failed?: boolean;
  error?: unknown;
  /** A fraction from 0 to 1. */
  progress?: number;
  object?: ChapterRecord;
  /** ISO time. */
  lastUpdatedAt?: string;
  /** ISO time, until a load succeeds. */
  lastFailedAt?: string;
}

/**
 * Keyed by collection and chapter. A chapter that was asked for by its version is under "error" if it fails to load:
 * its collection is unknown.
 */
type ChapterLoads = Record<string, Record<string, ChapterLoad>>;

export function chaptersByCollection(state: ChapterLoads = {}, action: AppAction): ChapterLoads {
  switch (action.type) {
    case 'CHAPTER_FOR_COLLECTION_REQUESTED':
      if (action.collectionId === undefined) return state;
      return put(state, action.collectionId, action.id, { ready: false, failed: false, error: null, progress: 0 });
    case 'CHAPTER_FOR_COLLECTION_RECEIVED':
      return put(state, action.collectionId, action.chapter.id, {
        ready: true,
        failed: false,
        error: null,
        progress: 1,
        object: action.chapter,
        lastUpdatedAt: new Date().toISOString(),
        lastFailedAt: undefined,
      });
    case 'CHAPTER_FOR_COLLECTION_PROGRESS':
      return put(state, action.collectionId, action.chapterId, { progress: action.progress });
    case 'CHAPTER_FOR_COLLECTION_ERROR': {
      const { collectionId, chapterId, error } = action;
      const ready = Boolean(state[collectionId]?.[chapterId]?.object);
      const lastFailedAt = new Date().toISOString();
      return put(state, collectionId, chapterId, { ready, failed: true, error, progress: 0, lastFailedAt });
    }
    case 'CHAPTER_FILES_REMOVED': {
      const { collectionId, id } = action;
      if (!state[collectionId]?.[id]) return state;
      // The texts stay in the store, the pictures are gone. With this old date, the next opening fetches both anew.
      return put(state, collectionId, id, { lastUpdatedAt: new Date(0).toISOString() });
    }
    default:
      return state;
  }
}

function put(state: ChapterLoads, collectionId: string, chapterId: string, load: ChapterLoad): ChapterLoads {
  const chapters = state[collectionId];
  const next = { ...state, [collectionId]: { ...chapters, [chapterId]: { ...chapters?.[chapterId], ...load } } };
  return collectionId !== 'error' && next.error && chapterId in next.error
    ? { ...next, error: omit(next.error, [chapterId]) }
    : next;
}

interface ChapterDownloadProgress {
  chapterId: string;
  collectionId: string;
  /** A fraction from 0 to 1. */
  progress: number;
  failed: boolean;
}

export function chapterDownloadProgressesByCollection(
  state: Record<string, Record<string, ChapterDownloadProgress>> = {},
  action: AppAction,
) {
  const isProgress = action.type === 'CHAPTER_FOR_COLLECTION_PROGRESS';
  if (!isProgress && action.type !== 'CHAPTER_FOR_COLLECTION_ERROR') return state;
  const { chapterId, collectionId } = action;
  const progress = isProgress ? action.progress : 0;
  const download = { chapterId, collectionId, progress, failed: !isProgress };
  return { ...state, [collectionId]: { ...state[collectionId], [chapterId]: download } };
}
