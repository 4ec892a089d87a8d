import type { SegmentGroup } from '@/kit/contexts/SegmentContext';
import type { User } from '@/model/models/User';
import type { Activity } from '@/model/records/activity';
import { isExam, isHomework, isHomeworkAtClassroom, isHomeworkAtHome, isOfflineActivity, isTypeKnown } from './kinds';
import { getLifeCycleStatus } from './lifeCycle';

type Reader = Pick<User, 'membershipId' | 'isCoordinator'>;

/**
 * What a list does when a teacher presses a card, or an entry of its menu. `getCardPress` and `getActivityOptions` tell
 * which of these an activity offers. Always pass the same object, or every card is drawn again.
 */
export interface EnabledActivityActions {
  /** `accessedFrom` names the list for analytics. */
  onHomeworkCardPress(activity: Activity, accessedFrom: string): void;
  onRescheduleActivityPress(activity: Activity): void;
  onEndActivity(activity: Activity): void;
  onExportActivityPress(activity: Activity): void;
  onDeleteHomeworkPress(activity: Activity): void;
}

type CardPress = 'open in Drive' | 'report' | 'read in Drive' | 'edit' | 'edit on a computer';

/** What a press on the card leads to. Null for the draft of an assignment, which this app can't show. */
export function getCardPress(activity: Activity, reader: Reader): CardPress | null {
  if (isOfflineActivity(activity)) return 'open in Drive';
  if (!activity.isDraft) return 'report';
  if (reader.isCoordinator() && activity.authorId !== reader.membershipId) return 'read in Drive';
  if (isHomework(activity)) return 'edit';
  return isExam(activity) ? 'edit on a computer' : null;
}

export type ActivityOption = 'reschedule' | 'close' | 'export' | 'delete';

export interface Circumstances {
  reader: Reader;
  segment: SegmentGroup;
  /** Whether the selected interval is the current one. */
  isIntervalCurrent: boolean;
  /** Whether teachers choose dates for homework in the classroom, too. */
  isClassroomScheduled: boolean;
}

/** What the card's menu offers, in its order. */
export function getActivityOptions(
  activity: Activity,
  { reader, segment, isIntervalCurrent, isClassroomScheduled }: Circumstances,
): ActivityOption[] {
  const isAuthor = activity.authorId === reader.membershipId;
  const isFinal = segment === 'final';
  if (!isIntervalCurrent) {
    return isFinal && isTypeKnown(activity) && (isAuthor || reader.isCoordinator()) ? ['export'] : [];
  }
  if (!isAuthor) return [];
  const status = getLifeCycleStatus(activity);
  const hasDates = status !== 'draft' && status !== 'offline';
  const isMoved = isHomeworkAtHome(activity) || (isClassroomScheduled && isHomeworkAtClassroom(activity));
  const offered: Record<ActivityOption, boolean> = {
    reschedule: hasDates && isMoved,
    close: status === 'open',
    export: isFinal && (isExam(activity) || isHomework(activity)),
    delete: true,
  };
  return (['reschedule', 'close', 'export', 'delete'] as const).filter((option) => offered[option]);
}
