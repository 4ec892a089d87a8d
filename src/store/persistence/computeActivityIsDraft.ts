import type { Activity } from '@/model/records/activity';

/** For activities saved before they carried the mark: a draft lacks its classes or its end. */
export function computeActivityIsDraft(
  activity: Partial<Pick<Activity, 'studentGroupId' | 'tagIds' | 'endDate' | 'googleDriveUri'>>,
): boolean {
  const hasTarget = Boolean(activity.studentGroupId || activity.tagIds?.length);
  return !hasTarget || !(activity.endDate || activity.googleDriveUri);
}
