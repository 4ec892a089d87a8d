import type { Activity } from '@/model/records/activity';

/** For activities that earlier versions saved without `isDraft`: a draft lacks its class or its end. */
export function computeActivityIsDraft(
  activity: Partial<Pick<Activity, 'studentGroupId' | 'tagIds' | 'endDate' | 'googleDriveUri'>>,
): boolean {
  const hasTarget = Boolean(activity.studentGroupId || activity.tagIds?.length);
  return !hasTarget || !(activity.endDate || activity.googleDriveUri);
}
