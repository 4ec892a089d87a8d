import { createIntervalFinder } from '@/actions/selectedInterval';
import { readRefusal } from '@/data/network/readRefusal';
import { findActivities, findIn, refreshActivity } from '@/data/resources/findActivities';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';

/** Asks the school how one of the student's activities stands now. */
export const refreshMyActivity =
  (activityId: string): Deferred<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(refreshActivity(createIntervalFinder(getState())(activityId), activityId));

/**
 * Sends a request whose 404 takes the activity away from its student. A gateway answers 404, too, while the service
 * behind it starts anew. So a 404 only counts where the school's list lacks the activity as well.
 */
export const askUnlessDeleted =
  <Reply>(activityId: string, request: () => Promise<Reply>): Deferred<Promise<Reply>> =>
  async (dispatch, getState) => {
    try {
      return await request();
    } catch (error) {
      if (readRefusal(error).status !== 404) throw error;
      const found = await dispatch(findActivities(createIntervalFinder(getState())(activityId), [activityId]));
      throw findIn(found, activityId) ? new Error('Nothing is found for an activity that the school lists') : error;
    }
  };

/** For an activity that the school no longer has. */
export const forgetMyActivity = (activityId: string): AppAction => ({ type: 'STUDENT_ACTIVITY_GONE', activityId });
