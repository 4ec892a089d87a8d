import { useEffect } from 'react';
import { refreshMyActivity } from '@/actions/activities/myActivities';
import { useAppDispatch, useIsOnline } from '@/store/hooks';

/** Asks the school at once when an activity is over by the clock: only its record can tell for sure. */
export function useFreshEnd(activityId: string, isOver: boolean) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  useEffect(() => {
    if (isOver && isOnline) void dispatch(refreshMyActivity(activityId));
  }, [activityId, isOver, isOnline, dispatch]);
}
