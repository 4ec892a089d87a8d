import { uniqWith } from 'es-toolkit';
import type { ChapterDescription } from '@/model/records/chapter';
import type { AppAction } from '../actionTable';

interface ChapterSync {
  /** Mandatory chapters waiting for their download: new ones first, then updates of those on the device. */
  queuedChapters: ChapterDescription[];
  status: 'paused' | 'waiting-wifi' | 'downloading';
  /** Where in the queue the updates begin. */
  updateBeginning: number;
}

const initialChapterSync: ChapterSync = { queuedChapters: [], status: 'paused', updateBeginning: 0 };

const isSameChapter = (one: { id: string; collectionId: string }, other: { id: string; collectionId: string }) =>
  one.id === other.id && one.collectionId === other.collectionId;

export function chapterSync(state = initialChapterSync, action: AppAction): ChapterSync {
  switch (action.type) {
    case 'MANDATORY_CHAPTERS_QUEUED':
      return {
        ...state,
        queuedChapters: uniqWith([...state.queuedChapters, ...action.chapters], isSameChapter),
        updateBeginning: action.updateBeginning,
      };
    case 'CHAPTER_PINNED':
      return state.queuedChapters.some((chapter) => isSameChapter(chapter, action))
        ? { ...state, queuedChapters: state.queuedChapters.filter((chapter) => !isSameChapter(chapter, action)) }
        : state;
    case 'MANDATORY_CHAPTERS_WAITING_WIFI':
      return state.status === 'waiting-wifi' ? state : { ...state, status: 'waiting-wifi' };
    case 'MANDATORY_CHAPTERS_DOWNLOADING':
      return state.status === 'downloading' ? state : { ...state, status: 'downloading' };
    case 'MANDATORY_CHAPTERS_COMPLETED':
      return { ...state, queuedChapters: [], status: 'paused' };
    default:
      return state;
  }
}
