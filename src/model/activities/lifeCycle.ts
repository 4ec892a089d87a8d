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

type Dates = Pick<Activity, 'startDate' | 'endDate' | 'hasExceededDeadline'>;

// These go by the device clock: for lists and teachers. What a student may open goes by the status clock.
export const isScheduled = ({ startDate }: Pick<Dates, 'startDate'>) =>
  Boolean(startDate && startDate.getTime() > Date.now());

export const hasStarted = ({ startDate }: Pick<Dates, 'startDate'>) =>
  Boolean(startDate && startDate.getTime() <= Date.now());

/** For the lists of students: by the school's seconds or by the device's date, of which either may be behind. */
export const hasBegun = (activity: Pick<Activity, 'startDate' | 'secondsToStartDate'>) =>
  (activity.secondsToStartDate ?? Infinity) <= 0 || !isScheduled(activity);

/** Without an end date an activity never ends. */
export const hasEnded = ({ endDate, hasExceededDeadline }: Pick<Dates, 'endDate' | 'hasExceededDeadline'>) =>
  Boolean(endDate && (hasExceededDeadline || endDate.getTime() <= Date.now()));

export const getDeliveryOrClosedDate = ({ deliveryStatus }: Pick<Activity, 'deliveryStatus'>) =>
  deliveryStatus?.finishedAt ?? deliveryStatus?.closedAt ?? null;

/** The period of a student's report ends when it ended for the student. */
export const getReportEndDate = (activity: Pick<Activity, 'deliveryStatus' | 'endDate'>) =>
  getDeliveryOrClosedDate(activity) ?? activity.endDate;

export function getLifeCycleStatus(
  activity: Dates & Pick<Activity, 'isDraft' | 'googleDriveUri'>,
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
