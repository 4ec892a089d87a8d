import type { ExerciseSolution } from '@/model/records/exercise';
import type { AppAction } from '../actionTable';

export interface ChapterExerciseSolutions {
  place: PlaceOfSolutions;
  status: 'pending' | 'error' | 'success';
  error?: unknown;
  /** By exercise. Those of an earlier load stay until others come. */
  data?: Record<string, ExerciseSolution>;
  /** ISO time. */
  lastUpdated?: string;
}

type State = Record<string, ChapterExerciseSolutions>;

/** The chapter as one syllabus has it, or a preview, which belongs to none. */
type PlaceOfSolutions = { chapterId: string } & ({ syllabusId: string } | { collectionId: string });

export const getSolutionsKey = (place: PlaceOfSolutions) =>
  `${'syllabusId' in place ? place.syllabusId : place.collectionId}-${place.chapterId}`;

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

function put(state: State, action: PlaceOfSolutions, solutions: Omit<ChapterExerciseSolutions, 'place'>): State {
  const key = getSolutionsKey(action);
  const { chapterId } = action;
  const place =
    'syllabusId' in action
      ? { chapterId, syllabusId: action.syllabusId }
      : { chapterId, collectionId: action.collectionId };
  return { ...state, [key]: { ...state[key], place, ...solutions } };
}
