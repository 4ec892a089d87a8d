import { useMemo } from 'react';
import { getCanAnswerExercisesPrivately, getCanAnswerExercisesPublicly } from '@/data/selectors/chapterAnswers';
import { getAnswerabilityByExerciseId } from '@/model/answers/chapterAnswerHelpers';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';

/** Who answers a chapter's questions for themselves, who for their colleagues, and who only reads them. */
export function useAnswerModes(chapter: Chapter, exercises: readonly ExerciseV2[]) {
  const isStudent = useAppSelector(({ user }) => user.isStudent());
  const isPrivate = useAppSelector((state) => getCanAnswerExercisesPrivately(state, { chapter }));
  const isPublic = useAppSelector((state) => getCanAnswerExercisesPublicly(state, { chapter }));
  return {
    answerabilityByExerciseId: useMemo(
      () => getAnswerabilityByExerciseId(exercises, isPrivate, isPublic),
      [exercises, isPrivate, isPublic],
    ),
    isOnlyReading: !isPrivate && !isPublic,
    isStudent,
  };
}
