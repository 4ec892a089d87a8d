import { createIntervalFinder } from '@/actions/selectedInterval';
import { refreshActivity } from '@/data/resources/findActivities';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';

/** Asks the school how one of the student's activities stands now. */
export const refreshMyActivity =
  (activityId: string): Deferred<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(refreshActivity(createIntervalFinder(getState())(activityId), activityId));

/** The school no longer has it. */
export const forgetMyActivity = (activityId: string): AppAction => ({ type: 'STUDENT_ACTIVITY_GONE', activityId });
