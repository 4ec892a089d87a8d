import { forgetMyActivity } from '@/actions/activities/myActivities';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch } from '@/store/hooks';
import { ActivityNotFoundErrorIndicator } from './ActivityNotFoundErrorIndicator';

interface ActivityNotFoundSceneProps {
  activityId: string;
  navigator: ScreenNavigator;
}

/** The teacher has deleted the activity. Whoever leaves finds lists without it. */
export function ActivityNotFoundScene({ activityId, navigator }: ActivityNotFoundSceneProps) {
  const dispatch = useAppDispatch();
  const leave = () => {
    dispatch(forgetMyActivity(activityId));
    navigator.pop();
  };
  return <ActivityNotFoundErrorIndicator onExitButtonPress={leave} />;
}
