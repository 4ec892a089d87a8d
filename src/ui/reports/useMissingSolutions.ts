import { useEffect, useEffectEvent } from 'react';
import type { Activity } from '@/model/records/activity';
import { loadMissingSolutions } from '@/offline/loadChapterSolutions';
import { useAppDispatch } from '@/store/hooks';

/**
 * Loads the solutions by which an activity's multiple-choice questions are graded, if a report lacks them: they may have
 * failed when the chapter was loaded. The result does it again.
 */
export function useMissingSolutions({ chapterIds, syllabusId }: Activity, lacksSolutions: boolean): () => void {
  const dispatch = useAppDispatch();
  const load = () => {
    for (const id of chapterIds) void dispatch(loadMissingSolutions({ id, collectionId: '' }, syllabusId));
  };
  const loadOnce = useEffectEvent(load);
  useEffect(() => {
    if (lacksSolutions) loadOnce();
  }, [lacksSolutions]);
  return load;
}
