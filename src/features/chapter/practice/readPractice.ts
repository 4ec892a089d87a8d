import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import { getPracticeState } from '@/model/answers/getPracticeState';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AppState } from '@/store/appReducer';

/** How far the student is with an exercise, by what the store has at this moment. */
export function readPractice(
  state: AppState,
  { id: chapterId, collectionId }: Pick<Chapter, 'id' | 'collectionId'>,
  syllabusId: string | undefined,
  exercise: ExerciseV2,
) {
  const solutions = getChapterSolutions(state, { chapterId, syllabusId, collectionId });
  const filled = fillWithSolution(exercise, solutions?.[exercise.id]);
  return getPracticeState(filled, chapterAnswersByExerciseIdSelector(state, chapterId));
}
