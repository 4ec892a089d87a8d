import { useEffect } from 'react';
import { refreshMyActivity } from '@/actions/activities/myActivities';
import * as appState from '@/platform/appState';
import { useAppDispatch, useIsOnline } from '@/store/hooks';

const aMinute = 60_000;

/** Once an activity is over by the clock, asks for its record every minute: only the school can tell for sure. */
export function useFreshEnd(activityId: string, isOver: boolean) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  useEffect(() => {
    if (!isOver || !isOnline) return;
    const ask = () => void dispatch(refreshMyActivity(activityId));
    ask();
    return appState.repeat(aMinute, ask);
  }, [activityId, isOver, isOnline, dispatch]);
}
