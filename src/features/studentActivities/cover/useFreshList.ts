import { useEffect } from 'react';
import { useAppSelector } from '@/store/hooks';
import { useStudentActivitiesRefresh } from '@/ui/activities/useStudentActivitiesRefresh';

/** Has the student's list fetched anew: at once when the activity is over, which only the list can tell for sure. */
export function useFreshList(isOver: boolean) {
  const isOnline = useAppSelector(({ connectionStatus }) => connectionStatus.isOnline);
  const refresh = useStudentActivitiesRefresh();
  useEffect(() => {
    if (isOver && isOnline) refresh();
  }, [isOver, isOnline, refresh]);
  return refresh;
}
