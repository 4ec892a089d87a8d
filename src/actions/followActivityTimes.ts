import { getRunTime } from '@/common/getTick';
import { areListsShallowEqual } from '@/common/utils';
import { getTimeToEnd, getTimeToStart } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { repeat } from '@/platform/appState';
import type { AppState } from '@/store/appReducer';
import type { AppStore } from '@/store/configureStore';

const getLists = (state: AppState) => [
  state.activitiesResource,
  state.coordinatorActivitiesResource,
  state.studentActivitiesResource,
];

/** The time until the next start or end of an activity, in ms. */
const getTimeToNext = (lists: ReturnType<typeof getLists>) =>
  lists
    .flatMap((byKey) => Object.values(byKey))
    .flatMap(({ data = [] }) => Object.values<Activity>(data))
    .flatMap((activity) => [getTimeToStart(activity), getTimeToEnd(activity)])
    .reduce((next, time) => (time > 0 && time < next ? time : next), Number.POSITIVE_INFINITY);

/**
 * When an activity starts or ends, writes that into its stored record, so that the screens and counts that are made of
 * the record follow.
 */
export function followActivityTimes({ dispatch, getState }: AppStore): void {
  let lists: ReturnType<typeof getLists> | undefined;
  let next = 0;
  const look = () => {
    const time = getRunTime();
    if (time < next && areListsShallowEqual(lists, getLists(getState()))) return;
    dispatch({ type: 'ACTIVITY_TIMES_CAME' });
    lists = getLists(getState());
    next = time + getTimeToNext(lists);
  };
  // A timer until the next start or end would stand still while the device sleeps.
  repeat(1000, look);
}
