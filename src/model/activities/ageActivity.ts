import type { Activity } from '@/model/records/activity';
import { showSolutionsAfterDeadline } from './access';
import { isExam } from './kinds';

/**
 * Brings the seconds of an activity that an earlier run has saved to the present. They age by what the device's date has
 * moved since, forward only. That date may be wrong: it ends an activity, but begins no exam and opens no solution.
 */
export function ageActivity(activity: Activity): Activity {
  const { accessConfiguration, secondsToEndDate, secondsToStartDate } = activity;
  const now = new Date();
  const passed = (now.getTime() - Number(activity.countedAt ?? now)) / 1000;
  if (passed <= 0) return activity;
  const age = (seconds: number | null | undefined) => seconds && Math.max(seconds - passed, 0);
  const aged = {
    ...activity,
    countedAt: now,
    secondsToStartDate: isExam(activity) ? secondsToStartDate : age(secondsToStartDate),
    secondsToEndDate: age(secondsToEndDate),
  };
  if (activity.hasExceededDeadline || aged.secondsToEndDate !== 0) return aged;
  return {
    ...aged,
    hasExceededDeadline: true,
    accessConfiguration: showSolutionsAfterDeadline(activity) ? 'answers_only' : accessConfiguration,
  };
}
