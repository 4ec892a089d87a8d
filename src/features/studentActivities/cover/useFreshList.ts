import { useCallback, useEffect } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

/** Has the student's list fetched anew: at once when the activity is over, which only the list can tell for sure. */
export function useFreshList(isOver: boolean) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOnline = useAppSelector(({ connectionStatus }) => connectionStatus.isOnline);
  const refresh = useCallback(() => {
    const state = getState();
    const interval = getSelectedSyllabusInterval(state);
    if (!interval) return;
    const list = getRawServerStudentActivitiesResourceSelector(interval)(state);
    fetchResources([list], dispatch, state.user, { force: true }).catch(logError);
  }, [dispatch, getState]);
  useEffect(() => {
    if (isOver && isOnline) refresh();
  }, [isOver, isOnline, refresh]);
  return refresh;
}
