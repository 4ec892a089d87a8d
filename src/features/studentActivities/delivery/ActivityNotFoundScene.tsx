import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useAppDispatch, useGetState } from '@/store/hooks';
import type { ScreenNavigator } from '@/ui/navigation';
import { ActivityNotFoundErrorIndicator } from './ActivityNotFoundErrorIndicator';

/** The teacher has deleted the activity. Whoever leaves finds lists without it. */
export function ActivityNotFoundScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const refreshActivityList = () => {
    const state = getState();
    const interval = getSelectedSyllabusInterval(state);
    if (interval) {
      const list = getRawServerStudentActivitiesResourceSelector(interval)(state);
      fetchResources([list], dispatch, state.user, { force: true }).catch(logError);
    }
    navigator.pop();
  };
  return <ActivityNotFoundErrorIndicator onExitButtonPress={refreshActivityList} />;
}
