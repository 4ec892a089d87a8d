import { uniq } from 'es-toolkit';
import { useEffect } from 'react';
import { createSelector } from 'reselect';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getJoinedStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

function getListedActivities(state: AppState) {
  const interval = getSelectedSyllabusInterval(state);
  return interval && getRawServerStudentActivitiesResourceSelector(interval)(state).data;
}

const getUnknownSyllabusIds = createSelector(
  [getListedActivities, (state: AppState) => getSyllabiResource(state).data],
  (activities, syllabi) => {
    if (!activities || !syllabi) return '';
    const knownIds = new Set(syllabi.map(({ id }) => id));
    return uniq(activities.map(({ syllabusId }) => syllabusId))
      .filter((id) => !knownIds.has(id))
      .sort()
      .join();
  },
);

/**
 * Fetches the subjects anew when an activity belongs to an unknown one: then its student has changed class, and no list
 * shows the activity before its subject is there. A subject that stays unknown is asked for once.
 */
export function useNewSubjects() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const unknownIds = useAppSelector(getUnknownSyllabusIds);
  useEffect(() => {
    const state = getState();
    if (!unknownIds || !state.connectionStatus.isOnline) return;
    const resources = [getRoleSyllabusIntervalsResource(state), getJoinedStudentGroupsResource(state)];
    fetchResources(resources, dispatch, state.user, { force: true, isUnasked: true }).catch(logError);
  }, [unknownIds, dispatch, getState]);
}
