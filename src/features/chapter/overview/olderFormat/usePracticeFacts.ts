import { uniqBy } from 'es-toolkit';
import { useMemo } from 'react';
import {
  getAnswerCountByExerciseIdSelector,
  getCanAnswerExercisesPrivately,
  getCanAnswerExercisesPublicly,
} from '@/data/selectors/chapterAnswers';
import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import { getAnswerabilityByExerciseId } from '@/model/answers/chapterAnswerHelpers';
import { getPracticeState } from '@/model/answers/getPracticeState';
import type { AnswerCorrectness } from '@/model/answers/questions';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { Chapter } from '@/model/models/Chapter';
import { useAppSelector } from '@/store/hooks';

const nothing: Readonly<Record<string, AnswerCorrectness>> = {};

/** Who answers the exercises of a chapter, and how far its reader is with them. */
export function usePracticeFacts(chapter: Chapter, syllabusId?: string) {
  const { id: chapterId, collectionId } = chapter;
  const canPractise = useAppSelector((state) => getCanAnswerExercisesPrivately(state, { chapter }));
  const canShare = useAppSelector((state) => getCanAnswerExercisesPublicly(state, { chapter }));
  const answers = useAppSelector((state) => chapterAnswersByExerciseIdSelector(state, chapterId));
  const solutions = useAppSelector((state) =>
    getChapterSolutions(state, syllabusId ? { chapterId, syllabusId } : { chapterId, collectionId }),
  );
  const answerCountByExerciseId = useAppSelector((state) => getAnswerCountByExerciseIdSelector(state, chapterId));
  const exercises = useMemo(() => uniqBy(chapter.orderedExercises(), ({ id }) => id), [chapter]);
  const answerabilityByExerciseId = useMemo(
    () => getAnswerabilityByExerciseId(chapter.availableExercises(), canPractise, canShare),
    [chapter, canPractise, canShare],
  );
  const correctness = useMemo(() => {
    if (!canPractise) return nothing;
    const judged = exercises.flatMap((exercise) => {
      const outcome = getPracticeState(fillWithSolution(exercise, solutions?.[exercise.id]), answers).correctness;
      return outcome ? [[exercise.id, outcome] as const] : [];
    });
    return Object.fromEntries(judged);
  }, [exercises, canPractise, answers, solutions]);
  return { canPractise, canShare, exercises, correctness, answerabilityByExerciseId, answerCountByExerciseId };
}
