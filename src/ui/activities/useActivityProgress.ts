import { areObjectsShallowEqual } from '@/common/utils';
import { getAnswerState } from '@/data/selectors/activityAnswers';
import type { ActivityProgress } from '@/model/activities/statusClock';
import {
  activityInProgress,
  hasBeenClosed,
  hasBeenSubmitted,
  hasStartedActivity,
} from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';

/** What the signed-in student has done of the activity. */
export const useActivityProgress = (activity: Activity): ActivityProgress =>
  useAppSelector((state) => {
    const answers = getAnswerState(state);
    return {
      hasBeenStarted: hasStartedActivity(answers, activity),
      hasBeenSubmitted: hasBeenSubmitted(answers, activity),
      hasBeenClosed: hasBeenClosed(activity),
      isActivityInProgress: activityInProgress(answers, activity),
    };
  }, areObjectsShallowEqual);
