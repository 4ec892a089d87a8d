import { logError } from '@/common/reports/log';
import { minute } from '@/data/resources/configs/maxAges';
import { fetchResources } from '@/data/resources/fetchResources';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useReturn } from '@/kit/gates/useReturn';
import { useAppDispatch, useGetState } from '@/store/hooks';

/**
 * Asks anew for what chapters count when a student comes back to the app, or online: teachers may have given more. The
 * summaries alone would also count homework that is planned for later. Nothing is asked for when a chapter is opened:
 * the screen before has done that, and a whole class opens it at once. Counts may be a minute old: phones lock often.
 */
export function useFreshCounts() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  useReturn((from) => {
    const state = getState();
    const { connectionStatus, user } = state;
    const interval = getSelectedSyllabusInterval(state);
    const wasAway = from === 'app' || from === 'line';
    if (!wasAway || !connectionStatus.isOnline || !interval || !user.isStudent()) return;
    const counted = [getChapterSummariesResourceSelector, getRawServerStudentActivitiesResourceSelector];
    const lists = counted.map((createSelector) => createSelector(interval)(state));
    void fetchResources(lists, dispatch, user, { isVisit: true, restMs: minute }).catch(logError);
  });
}
