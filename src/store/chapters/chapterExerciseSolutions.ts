import type { ExerciseSolution } from '@/model/records/exercise';
import type { AppAction } from '../actionTable';

interface ChapterExerciseSolutions {
  status: 'pending' | 'error' | 'success';
  error?: unknown;
  /** By exercise. Those of an earlier load stay until others come. */
  data?: Record<string, ExerciseSolution>;
  /** ISO time. */
  lastUpdated?: string;
}

type State = Record<string, ChapterExerciseSolutions>;
type OfChapter = { chapterId: string } & ({ syllabusId: string } | { collectionId: string });

/** By "syllabus-chapter", or by "collection-chapter" for previews. */
export function chapterExerciseSolutions(state: State = {}, action: AppAction): State {
  switch (action.type) {
    case 'CHAPTER_EXERCISE_SOLUTIONS_REQUESTED':
    case 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_REQUESTED':
      return put(state, action, { status: 'pending' });
    case 'CHAPTER_EXERCISE_SOLUTIONS_ERROR':
    case 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_ERROR':
      return put(state, action, { status: 'error', error: action.error });
    case 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED':
    case 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_RECEIVED': {
      const lastUpdated = new Date().toISOString();
      return put(state, action, { status: 'success', data: action.exerciseSolutionById, lastUpdated });
    }
    default:
      return state;
  }
}

function put(state: State, chapter: OfChapter, solutions: ChapterExerciseSolutions): State {
  const key = `${'syllabusId' in chapter ? chapter.syllabusId : chapter.collectionId}-${chapter.chapterId}`;
  return { ...state, [key]: { ...state[key], ...solutions } };
}
