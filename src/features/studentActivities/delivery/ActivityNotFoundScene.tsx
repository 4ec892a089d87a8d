import { forgetMyActivity } from '@/actions/activities/myActivities';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch } from '@/store/hooks';
import { ActivityNotFoundErrorIndicator } from './ActivityNotFoundErrorIndicator';

interface ActivityNotFoundSceneProps {
  activityId: string;
  navigator: ScreenNavigator;
}

/** For an activity that its teacher has deleted. Leaving this page also takes the activity out of the lists. */
export function ActivityNotFoundScene({ activityId, navigator }: ActivityNotFoundSceneProps) {
  const dispatch = useAppDispatch();
  const leave = () => {
    dispatch(forgetMyActivity(activityId));
    navigator.pop();
  };
  return <ActivityNotFoundErrorIndicator onExitButtonPress={leave} />;
}
