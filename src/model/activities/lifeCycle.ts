import { now } from '@/common/dateUtils';
import { getRunTime } from '@/common/getTick';
import type { Activity } from '@/model/records/activity';
import { isOfflineActivity } from './kinds';

/** "offline" is a printed activity. */
export type ActivityLifeCycleStatus = 'draft' | 'offline' | 'scheduled' | 'open' | 'closed';

export type StudentActivityStatus =
  | 'scheduled'
  | 'open-not-delivered'
  | 'open-in-progress'
  | 'open-delivered'
  | 'closed-not-delivered'
  | 'closed-delivered-not-graded'
  | 'closed-delivered-graded';

type Starts = Pick<Activity, 'startDate' | 'secondsToStartDate' | 'countedAt'>;
type Ends = Pick<Activity, 'endDate' | 'secondsToEndDate' | 'countedAt' | 'hasExceededDeadline'>;

/** In ms. What the school has counted comes before the date: the device may be in another zone. */
function getTimeTo(date: Date | null | undefined, seconds: number | null | undefined, countedAt: Date | undefined) {
  if (!date) return Number.NaN;
  if (typeof seconds !== 'number' || !countedAt) return date.getTime() - now().getTime();
  return seconds * 1000 - Math.max(getRunTime() - countedAt.getTime(), 0);
}

/** Below 0 once it has started; NaN without a date. */
export const getTimeToStart = ({ startDate, secondsToStartDate, countedAt }: Starts) =>
  getTimeTo(startDate, secondsToStartDate, countedAt);

/** Below 0 once it has ended; NaN without a date. */
export const getTimeToEnd = ({ endDate, secondsToEndDate, countedAt }: Omit<Ends, 'hasExceededDeadline'>) =>
  getTimeTo(endDate, secondsToEndDate, countedAt);

export const isScheduled = (activity: Starts) => getTimeToStart(activity) > 0;
export const hasStarted = (activity: Starts) => getTimeToStart(activity) <= 0;

/** Without an end date an activity never ends. */
export const hasEnded = (activity: Ends) =>
  Boolean(activity.endDate && (activity.hasExceededDeadline || getTimeToEnd(activity) <= 0));

// Lists and figures are drawn anew for changed records alone, so a start or an end is written into them. A draft has none.

export const writeStart = (activity: Activity): Activity =>
  !activity.isDraft && activity.secondsToStartDate !== 0 && hasStarted(activity)
    ? { ...activity, secondsToStartDate: 0 }
    : activity;

export const writeEnd = (activity: Activity): Activity =>
  !activity.isDraft && !activity.hasExceededDeadline && hasEnded(activity)
    ? { ...activity, hasExceededDeadline: true, isEndGuessed: true }
    : activity;

export const getDeliveryOrClosedDate = ({ deliveryStatus }: Pick<Activity, 'deliveryStatus'>) =>
  deliveryStatus?.finishedAt ?? deliveryStatus?.closedAt ?? null;

/** The period of a student's report ends when it ended for the student. */
export const getReportEndDate = (activity: Pick<Activity, 'deliveryStatus' | 'endDate'>) =>
  getDeliveryOrClosedDate(activity) ?? activity.endDate;

export function getLifeCycleStatus(
  activity: Starts & Ends & Pick<Activity, 'isDraft' | 'googleDriveUri'>,
): ActivityLifeCycleStatus {
  if (activity.isDraft) return 'draft';
  if (isOfflineActivity(activity)) return 'offline';
  return getLifeCycleStatusAccordingToDeadlineSituation(hasEnded(activity), hasStarted(activity), false);
}

export function getLifeCycleStatusAccordingToDeadlineSituation(
  hasEnded: boolean,
  hasStarted: boolean,
  hasBeenClosed: boolean,
) {
  if (hasEnded || hasBeenClosed) return 'closed';
  return hasStarted ? 'open' : 'scheduled';
}

export function getActivityStatusForStudent(
  lifeCycleStatus: ActivityLifeCycleStatus,
  isDelivered = false,
  isInProgress = false,
  isGraded = false,
): StudentActivityStatus {
  switch (lifeCycleStatus) {
    case 'draft':
    case 'offline':
      throw new Error(`Students shouldn't be able to access ${lifeCycleStatus} activities.`);
    case 'closed':
      if (!isDelivered) return 'closed-not-delivered';
      return isGraded ? 'closed-delivered-graded' : 'closed-delivered-not-graded';
    case 'open':
      if (isInProgress) return 'open-in-progress';
      return isDelivered ? 'open-delivered' : 'open-not-delivered';
    default:
      return 'scheduled';
  }
}
