import { getRunTime } from '@/common/getTick';
import { getTimeToEnd } from '@/model/activities/lifeCycle';
import type { AppState } from '@/store/appReducer';
import { minute } from '../resources/configs/maxAges';
import { getAnsweredAt } from './queryExpiration';

/** Whether a visit asks for it again: after a while, and once an activity has ended, since it counts who handed in. */
export function isReportOld(key: string, state: AppState): boolean {
  const { activitiesResource, connectionStatus, coordinatorActivitiesResource } = state;
  const answeredAt = getAnsweredAt(key);
  // The first reply is under way, or nobody could bring a newer one.
  if (answeredAt === undefined || !connectionStatus.isOnline) return false;
  const age = getRunTime() - answeredAt;
  const hasEndedSince = (timeToEnd: number) => timeToEnd <= 0 && timeToEnd > -age;
  return (
    age > 10 * minute ||
    [activitiesResource, coordinatorActivitiesResource]
      .flatMap((lists) => Object.values(lists))
      .some(({ data }) => Object.values(data ?? {}).some((activity) => hasEndedSince(getTimeToEnd(activity))))
  );
}
