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

/** In ms. The seconds that the school has counted decide: in another time zone the device misreads the date. */
function getTimeTo(date: Date | null | undefined, seconds: number | null | undefined, countedAt: Date | undefined) {
  if (!date) return Number.NaN;
  if (typeof seconds !== 'number' || !countedAt) return date.getTime() - now().getTime();
  return seconds * 1000 - Math.max(getRunTime() - countedAt.getTime(), 0);
}

/** In ms, below 0 once the activity has started; NaN without a date. */
export const getTimeToStart = ({ startDate, secondsToStartDate, countedAt }: Starts) =>
  getTimeTo(startDate, secondsToStartDate, countedAt);

/** In ms, below 0 once the activity has ended; NaN without a date. */
export const getTimeToEnd = ({ endDate, secondsToEndDate, countedAt }: Omit<Ends, 'hasExceededDeadline'>) =>
  getTimeTo(endDate, secondsToEndDate, countedAt);

export const isScheduled = (activity: Starts) => getTimeToStart(activity) > 0;
export const hasStarted = (activity: Starts) => getTimeToStart(activity) <= 0;

/** Without an end date an activity never ends. */
export const hasEnded = (activity: Ends) =>
  Boolean(activity.endDate && (activity.hasExceededDeadline || getTimeToEnd(activity) <= 0));

// Time alone changes no record, so screens would miss that an activity has started or ended. The functions below write
// that into its record. A draft neither starts nor ends.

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

/** When the activity ended for this student: at the hand-in, at an early closing, or at its end date. */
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
