import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';

export interface PlaceOfExercise {
  chapterId?: string;
  syllabusId?: string;
  /** Where previews find their solutions. */
  collectionId?: string;
}

/** The exercise with its right choices and worked solutions, as far as they are loaded. */
export function useFilledExercise(exercise: ExerciseV2, { chapterId, syllabusId, collectionId }: PlaceOfExercise) {
  const solution = useAppSelector((state) => {
    if (!chapterId || !(syllabusId || collectionId)) return undefined;
    const place = syllabusId ? { chapterId, syllabusId } : { chapterId, collectionId: collectionId ?? '' };
    return getChapterSolutions(state, place)?.[exercise.id];
  });
  return fillWithSolution(exercise, solution);
}
