import { weakMapMemoize } from 'reselect';
import { ExerciseV2 } from '@/model/models/ExerciseV2';

/** The exercise as one of this chapter: the same copy each time. */
export const withChapter = weakMapMemoize(
  (exercise: ExerciseV2, chapterId: string) => new ExerciseV2({ ...exercise, chapterId }),
);
