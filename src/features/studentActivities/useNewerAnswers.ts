import { useCallback } from 'react';
import { loadActivityAnswers } from '@/actions/answers/loadActivityAnswers';
import { useFreshAnswers } from '@/ui/answers/useFreshAnswers';

/** Brings what the student has answered on another device, for as long as both devices may write. */
export function useNewerAnswers(activityId: string, isShared: boolean) {
  const load = useCallback(
    () => (isShared ? loadActivityAnswers([activityId]) : () => Promise.resolve()),
    [activityId, isShared],
  );
  useFreshAnswers(load);
}
