import { useEffect, useEffectEvent } from 'react';
import { getActivitySolutionsState } from '@/data/selectors/chapterSolutions';
import type { ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import type { Activity } from '@/model/records/activity';
import { loadMissingSolutions } from '@/offline/loadChapterSolutions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** Asks for the solutions by which choices are graded, where they did not come with their chapter. */
export function useAwaitedGrades(activity: Activity, questions: ProcessedQuestionInfo[] | null) {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector((state) => getActivitySolutionsState(state, activity) === 'awaited');
  const areAwaited = questions?.some(({ isGradeAwaited }) => isGradeAwaited) ?? false;
  const load = () => {
    for (const id of activity.chapterIds) {
      void dispatch(loadMissingSolutions({ id, collectionId: '' }, activity.syllabusId));
    }
  };
  const loadOnce = useEffectEvent(load);
  useEffect(() => {
    if (areAwaited) loadOnce();
  }, [areAwaited]);
  return { areAwaited, isLoading, load };
}
