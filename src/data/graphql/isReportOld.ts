import { now } from '@/common/dateUtils';
import type { AppState } from '@/store/appReducer';
import { minute } from '../resources/configs/maxAges';
import { getAnsweredAt } from './queryExpiration';

/** Whether a visit asks for it again: after a while, and once an activity has ended, since it counts who handed in. */
export function isReportOld(key: string, state: AppState): boolean {
  const { activitiesResource, connectionStatus, coordinatorActivitiesResource } = state;
  const answeredAt = getAnsweredAt(key);
  // The first reply is under way, or nobody could bring a newer one.
  if (answeredAt === undefined || !connectionStatus.isOnline) return false;
  const time = now().getTime();
  const hasEndedSince = (endDate: Date | null) => Number(endDate) > answeredAt && Number(endDate) <= time;
  return (
    time - answeredAt > 10 * minute ||
    [activitiesResource, coordinatorActivitiesResource]
      .flatMap((lists) => Object.values(lists))
      .some(({ data }) => Object.values(data ?? {}).some(({ endDate }) => hasEndedSince(endDate)))
  );
}
