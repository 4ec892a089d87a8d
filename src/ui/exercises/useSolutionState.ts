import { findPlaceOfSolutions, getSolutionState, type PlaceOfExercise } from '@/data/selectors/chapterSolutions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseQuestion } from '@/model/models/Question';
import { loadMissingSolutions } from '@/offline/loadChapterSolutions';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { useChapterExercises } from './useChapterExercises';

/**
 * Whether a question has a solution, and how to load it if that has failed. Without a place in `given`, the chapter on
 * screen is meant.
 */
export function useSolutionState(question: ExerciseQuestion, exercise: ExerciseV2, given: PlaceOfExercise) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const chapter = useChapterExercises();
  const { activityId, chapterId, syllabusId, collectionId } = given;
  const shown =
    syllabusId || collectionId || activityId || !chapter
      ? { activityId, chapterId, syllabusId, collectionId }
      : chapter;
  return {
    state: useAppSelector((state) => getSolutionState(state, question, exercise, shown)),
    askAgain() {
      const place = findPlaceOfSolutions(getState(), exercise, shown);
      if (!place) return;
      const { chapterId: id, collectionId: ofPreview = '', syllabusId: ofYear = '' } = place;
      void dispatch(loadMissingSolutions({ id, collectionId: ofPreview }, ofYear));
    },
  };
}
