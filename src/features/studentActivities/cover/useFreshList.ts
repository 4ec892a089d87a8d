import { useEffect } from 'react';
import { useIsOnline } from '@/store/hooks';
import { useStudentActivitiesRefresh } from '@/ui/activities/useStudentActivitiesRefresh';

/** Has the student's list fetched anew: at once when the activity is over, which only the list can tell for sure. */
export function useFreshList(isOver: boolean) {
  const isOnline = useIsOnline();
  const refresh = useStudentActivitiesRefresh();
  useEffect(() => {
    if (isOver && isOnline) refresh();
  }, [isOver, isOnline, refresh]);
  return refresh;
}
