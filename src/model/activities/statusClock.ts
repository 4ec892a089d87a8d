import type { Activity } from '@/model/records/activity';
import { showFeedbacksAfterDeadline, showSolutionsAfterDeadline } from './access';
import { isExam } from './kinds';
import {
  type ActivityLifeCycleStatus,
  getActivityStatusForStudent,
  getLifeCycleStatusAccordingToDeadlineSituation,
  type StudentActivityStatus,
} from './lifeCycle';
import { considerActivityAsBeenSubmitted } from './studentDelivery';

/** What depends on the time, whatever the student has done. */
interface ActivityClock {
  hasActivityStarted: boolean;
  hasActivityEnded: boolean;
  areSolutionsAvailable: boolean;
}

type Timing = Pick<Activity, 'secondsToStartDate' | 'secondsToEndDate' | 'hasExceededDeadline' | 'accessConfiguration'>;

/**
 * Counts down the seconds to the start and the end that the service has sent. It goes by the monotonic clock, since a
 * student can change the device's date. Both ticks are in ms; if one is missing, the seconds stay as they came.
 */
export function readActivityClock(
  activity: Timing,
  fetchTick: number | null | undefined,
  tick: number | null,
): ActivityClock {
  const elapsedSeconds = fetchTick && tick !== null ? (tick - fetchTick) / 1000 : 0;
  // A missing value locks nobody out: the activity counts as started, and as open unless `hasExceededDeadline` is set.
  const secondsToEnd = activity.secondsToEndDate ?? (activity.hasExceededDeadline ? 0 : Infinity);
  const hasActivityEnded = secondsToEnd <= elapsedSeconds;
  return {
    hasActivityStarted: (activity.secondsToStartDate ?? 0) <= elapsedSeconds,
    hasActivityEnded,
    areSolutionsAvailable: hasActivityEnded && showSolutionsAfterDeadline(activity),
  };
}

/** What the store tells of the student's work on the activity. */
export interface ActivityProgress {
  hasBeenStarted: boolean;
  hasBeenSubmitted: boolean;
  hasBeenClosed: boolean;
  isActivityInProgress: boolean;
}

/** Where an activity stands for the student at this moment. */
export interface ActivityStatusSnapshot extends ActivityClock {
  activityLifeCycleStatus: ActivityLifeCycleStatus;
  activityStatusForStudent: StudentActivityStatus;
  /** The teacher ended it before its time. */
  hasBeenClosed: boolean;
  hasBeenStarted: boolean;
  hasBeenSubmitted: boolean;
  isClosedForStudent: boolean;
  isGraded: boolean;
}

/** The date on a student's card: of the hand-in or an early closing while the activity runs, otherwise of its end. */
export function getEndDateForStudent(
  { deliveryStatus, endDate }: Pick<Activity, 'deliveryStatus' | 'endDate'>,
  { hasActivityEnded, isClosedForStudent }: Pick<ActivityStatusSnapshot, 'hasActivityEnded' | 'isClosedForStudent'>,
) {
  if (hasActivityEnded) return endDate;
  return (isClosedForStudent ? deliveryStatus?.closedAt : deliveryStatus?.finishedAt) ?? endDate;
}

export function getActivityStatusSnapshot(
  activity: Pick<Activity, 'accessConfiguration' | 'gradableQuestionCount' | 'gradedQuestionCount' | 'type'>,
  clock: ActivityClock,
  { hasBeenStarted, hasBeenClosed, isActivityInProgress, ...progress }: ActivityProgress,
): ActivityStatusSnapshot {
  const isClosedForStudent = clock.hasActivityEnded || hasBeenClosed;
  const hasBeenSubmitted = considerActivityAsBeenSubmitted(
    // An exam that was begun counts as handed in once it is closed. Homework does not.
    hasBeenStarted && isExam(activity),
    progress.hasBeenSubmitted,
    isClosedForStudent,
  );
  const isGraded =
    showFeedbacksAfterDeadline(activity) &&
    Boolean(activity.gradableQuestionCount) &&
    activity.gradableQuestionCount === activity.gradedQuestionCount;
  const activityLifeCycleStatus = getLifeCycleStatusAccordingToDeadlineSituation(
    clock.hasActivityEnded,
    clock.hasActivityStarted,
    hasBeenClosed,
  );
  return {
    ...clock,
    activityLifeCycleStatus,
    activityStatusForStudent: getActivityStatusForStudent(
      activityLifeCycleStatus,
      hasBeenSubmitted,
      isActivityInProgress,
      isGraded,
    ),
    hasBeenClosed,
    hasBeenStarted,
    hasBeenSubmitted,
    isClosedForStudent,
    isGraded,
  };
}
