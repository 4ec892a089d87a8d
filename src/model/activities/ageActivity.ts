import { getRunTime } from '@/common/getTick';
import type { Activity } from '@/model/records/activity';
import { showSolutionsAfterDeadline } from './access';
import { isExam } from './kinds';

/**
 * Brings an activity from an earlier run up to date: its seconds to start and end shrink by the time since then, as the
 * device's date tells it. That date may be wrong, so it opens no exam and no solutions, and an end by it is a guess.
 */
export function ageActivity(activity: Activity): Activity {
  const { accessConfiguration, secondsToEndDate, secondsToStartDate } = activity;
  if (!activity.countedAt) return activity;
  const now = getRunTime();
  const passed = Math.max(now - activity.countedAt.getTime(), 0) / 1000;
  const age = (seconds: number | null | undefined) => seconds && Math.max(seconds - passed, 0);
  const aged = {
    ...activity,
    countedAt: new Date(now),
    secondsToStartDate: isExam(activity) ? secondsToStartDate : age(secondsToStartDate),
    secondsToEndDate: age(secondsToEndDate),
  };
  if (activity.hasExceededDeadline || aged.secondsToEndDate !== 0) return aged;
  return {
    ...aged,
    hasExceededDeadline: true,
    isEndGuessed: true,
    accessConfiguration: showSolutionsAfterDeadline(activity) ? 'answers_only' : accessConfiguration,
  };
}
