import { getRunTime } from '@/common/getTick';
import { getTimeToEnd } from '@/model/activities/lifeCycle';
import type { AppState } from '@/store/appReducer';
import { minute } from '../resources/configs/maxAges';
import { getAnsweredAt } from './queryExpiration';

/**
 * Whether a report is fetched again when somebody comes to its screen: if it is older than ten minutes, or if an
 * activity has ended since.
 */
export function isReportOld(key: string, state: AppState): boolean {
  const { activitiesResource, connectionStatus, coordinatorActivitiesResource } = state;
  const answeredAt = getAnsweredAt(key);
  // The first reply is under way, or the device is offline and would get no newer one.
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
