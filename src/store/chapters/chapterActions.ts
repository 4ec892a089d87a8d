import type { ChapterRecord } from '@/model/models/Chapter';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ExerciseSolution } from '@/model/records/exercise';
import type { ChapterProgressData } from '@/model/records/studentGroup';
import type { Failed, InInterval, Nothing } from '../payloads';

type Kept = { id: string; collectionId: string };
type Loading = { chapterId: string; collectionId: string };
type OfSyllabus = { chapterId: string; syllabusId: string };
type Solutions = { exerciseSolutionById: Record<string, ExerciseSolution> };

type ChapterOperation = 'checkIn' | 'checkOut' | 'notStarted';

export interface ChapterActions {
  /** Without a `collectionId` when one version of the chapter is asked for. */
  CHAPTER_FOR_COLLECTION_REQUESTED: { id: string; collectionId?: string; versionId?: string };
  CHAPTER_FOR_COLLECTION_PROGRESS: Loading & { progress: number };
  CHAPTER_FOR_COLLECTION_RECEIVED: { chapter: ChapterRecord; collectionId: string };
  /** `collectionId` is "error" when one version of the chapter was asked for. */
  CHAPTER_FOR_COLLECTION_ERROR: Loading & Failed;
  /** The device needed the room, or the chapter came with another collection: only one copy of it is kept. */
  CHAPTER_FILES_REMOVED: Kept;
  CHAPTER_PINNED: Kept;
  CHAPTER_UNPINNED: Kept;

  CHAPTER_EXERCISE_SOLUTIONS_REQUESTED: OfSyllabus;
  CHAPTER_EXERCISE_SOLUTIONS_RECEIVED: OfSyllabus & Solutions;
  CHAPTER_EXERCISE_SOLUTIONS_ERROR: OfSyllabus & Failed;
  CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_REQUESTED: Loading;
  CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_RECEIVED: Loading & Solutions;
  CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_ERROR: Loading & Failed;

  MANDATORY_CHAPTERS_QUEUED: { chapters: ChapterDescription[]; updateBeginning: number };
  MANDATORY_CHAPTERS_WAITING_WIFI: Nothing;
  MANDATORY_CHAPTERS_DOWNLOADING: Nothing;
  MANDATORY_CHAPTERS_COMPLETED: Nothing;

  CHAPTER_PROGRESS_UPSERT_REQUESTED: { operation: ChapterOperation };
  CHAPTER_PROGRESS_UPSERT_SUCCESS: InInterval &
    OfSyllabus & {
      operation: ChapterOperation;
      /** Those that were saved; after a reset, those that are gone. */
      chapterProgresses: ChapterProgressData[];
    };
  CHAPTER_PROGRESS_UPSERT_ERROR: Failed;
  CHAPTER_PROGRESS_UPDATE_REQUESTED: { operation: ChapterOperation };
  CHAPTER_PROGRESS_UPDATE_SUCCESS: InInterval & { chapterProgress: ChapterProgressData };
  CHAPTER_PROGRESS_UPDATE_ERROR: Failed;
  CHAPTER_PROGRESS_DELETE_REQUESTED: Nothing;
  CHAPTER_PROGRESS_DELETE_SUCCESS: InInterval & { chapterProgress: ChapterProgressData };
  CHAPTER_PROGRESS_DELETE_ERROR: Failed;
}
