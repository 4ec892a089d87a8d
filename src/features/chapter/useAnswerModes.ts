/*
 * Turns two permissions from the store into what a reader may do with a chapter and its exercises.
 */
import { useMemo } from 'react';
import { getCanAnswerExercisesPrivately, getCanAnswerExercisesPublicly } from '@/data/selectors/chapterAnswers';
import { getAnswerabilityByExerciseId } from '@/model/answers/chapterAnswerHelpers';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';

/** Whether the reader practises a chapter's questions, shares answers with other teachers, or only reads. */
export function useAnswerModes(chapter: Chapter, exercises: readonly ExerciseV2[]) {
  const canPractise = useAppSelector((state) => getCanAnswerExercisesPrivately(state, { chapter }));
  const canShare = useAppSelector((state) => getCanAnswerExercisesPublicly(state, { chapter }));
  // Runs again when a permission or the exercises array changes identity, so a caller that builds
  // a new array on each render loses the memo.
  const answerabilityByExerciseId = useMemo(
    () => getAnswerabilityByExerciseId(exercises, canPractise, canShare),
    [exercises, canPractise, canShare],
  );
  // With canPractise false and canShare true, isOnlyReading is false: either permission is enough.
  return { answerabilityByExerciseId, canPractise, canShare, isOnlyReading: !canPractise && !canShare };
}
