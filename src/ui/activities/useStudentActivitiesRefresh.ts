import { useCallback } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useAppDispatch, useGetState } from '@/store/hooks';

/** Fetches the activities of the selected interval anew, whatever their age. */
export function useStudentActivitiesRefresh() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  return useCallback(() => {
    const state = getState();
    const interval = getSelectedSyllabusInterval(state);
    if (!interval) return;
    const activities = getRawServerStudentActivitiesResourceSelector(interval)(state);
    fetchResources([activities], dispatch, state.user, { force: true }).catch(logError);
  }, [dispatch, getState]);
}
