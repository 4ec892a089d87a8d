import { getChapterSolutions, isSolutionAwaited } from '@/data/selectors/chapterSolutions';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { useChapterExercises } from './useChapterExercises';

export interface PlaceOfExercise {
  chapterId?: string;
  syllabusId?: string;
  /** Where previews find their solutions. */
  collectionId?: string;
}

const findPlace = ({ chapterId, syllabusId, collectionId }: PlaceOfExercise) => {
  if (!chapterId) return null;
  if (syllabusId) return { chapterId, syllabusId };
  return collectionId ? { chapterId, collectionId } : null;
};

/** The exercise with its right choices and worked solutions, as far as they are loaded. On a page also what has no place. */
export function useFilledExercise(exercise: ExerciseV2, given: PlaceOfExercise) {
  const chapter = useChapterExercises();
  const solution = useAppSelector((state) => {
    const place = findPlace(given) ?? chapter;
    return place ? getChapterSolutions(state, place)?.[exercise.id] : undefined;
  });
  return fillWithSolution(exercise, solution);
}

/** Those of a chapter come after it. */
export function useIsSolutionAwaited(exerciseId: string): boolean {
  const chapter = useChapterExercises();
  return useAppSelector((state) => {
    const place = chapter && findPlace(chapter);
    return !!place && isSolutionAwaited(state, place, exerciseId);
  });
}
