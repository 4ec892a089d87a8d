import { findPlaceOfSolutions, getChapterSolutions, type PlaceOfExercise } from '@/data/selectors/chapterSolutions';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { useChapterExercises } from './useChapterExercises';

/**
 * The exercise with its right choices and solutions, as far as they are loaded. They are looked up for the `given`
 * place, or else for the chapter on screen.
 */
export function useFilledExercise(exercise: ExerciseV2, given: PlaceOfExercise) {
  const chapter = useChapterExercises();
  const solution = useAppSelector((state) => {
    const place = findPlaceOfSolutions(state, exercise, given) ?? chapter;
    return place ? getChapterSolutions(state, place)?.[exercise.id] : undefined;
  });
  return fillWithSolution(exercise, solution);
}
