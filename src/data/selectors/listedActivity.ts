import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

/** An activity as the lists of teachers and coordinators show it. */
export const findListedActivity = (
  { activitiesResource, coordinatorActivitiesResource }: AppState,
  activityId: string,
): Activity | undefined =>
  [activitiesResource, coordinatorActivitiesResource]
    .flatMap((lists) => Object.values(lists))
    .map(({ data }) => data?.[activityId])
    .find(Boolean);
