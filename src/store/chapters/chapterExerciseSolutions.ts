import type { ExerciseSolution } from '@/model/records/exercise';
import type { AppAction } from '../actionTable';

export interface ChapterExerciseSolutions {
  place: { chapterId: string; syllabusId?: string; collectionId?: string };
  status: 'pending' | 'error' | 'success';
  error?: unknown;
  /** Keyed by exercise. The solutions of an earlier load stay until new ones come. */
  data?: Record<string, ExerciseSolution>;
  /** ISO time. */
  lastUpdated?: string;
}

type State = Record<string, ChapterExerciseSolutions>;

/** A chapter in a syllabus. A preview belongs to no syllabus: its collection is given instead. */
export type PlaceOfSolutions = { chapterId: string } & (
  | { syllabusId: string; collectionId?: string }
  | { syllabusId?: string; collectionId: string }
);

export const getSolutionsKey = ({ chapterId, syllabusId, collectionId }: PlaceOfSolutions) =>
  `${syllabusId || collectionId}-${chapterId}`;

/** Keyed by "syllabus-chapter", or by "collection-chapter" for previews. */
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
  const { chapterId, syllabusId, collectionId } = action;
  return { ...state, [key]: { ...state[key], place: { chapterId, syllabusId, collectionId }, ...solutions } };
}
