import type { ScreenNavigator } from '@/kit/navigation';
import { useStudentActivitiesRefresh } from '@/ui/activities/useStudentActivitiesRefresh';
import { ActivityNotFoundErrorIndicator } from './ActivityNotFoundErrorIndicator';

/** The teacher has deleted the activity. Whoever leaves finds lists without it. */
export function ActivityNotFoundScene({ navigator }: { navigator: ScreenNavigator }) {
  const refreshLists = useStudentActivitiesRefresh();
  const leave = () => {
    refreshLists();
    navigator.pop();
  };
  return <ActivityNotFoundErrorIndicator onExitButtonPress={leave} />;
}
