import { isEqual } from 'es-toolkit';
import { finishActivity } from '@/actions/exams';
import { isTransientNetworkError } from '@/common/utils';
import { readRefusal } from '@/data/network/readRefusal';
import type { Deferred } from '@/store/deferredActions';
import { writeAnswers } from './writeAnswers';

interface HandIn {
  activityId: string;
  /** The final answers as they are sent. */
  body: object;
  /** The time of an exam ran out. */
  isForced: boolean;
  send(): Promise<unknown>;
}

/** The final answers that the service accepted last, by member and activity: a device may be shared. */
const accepted = new Map<string, object>();

/** Sends the final answers, then the finish, and fails unless both have arrived. Tells whether they stand for good. */
export const handIn =
  ({ activityId, body, isForced, send }: HandIn): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    const key = `${getState().user.membershipId}/${activityId}`;
    let isForGood: boolean;
    try {
      isForGood = await dispatch(writeAnswers(activityId, send));
    } catch (error) {
      // The last attempt did arrive: the service has these very answers.
      if (isAlreadyDelivered(error) && isEqual(accepted.get(key), body)) return true;
      throw error;
    }
    accepted.set(key, body);
    await dispatch(finish(activityId, isForced));
    // Of an exam the service takes no answers after the finish, of a homework it does.
    const isExam = activityId in getState().examSyncStatus;
    return isForGood || isExam;
  };

const finish =
  (activityId: string, isForced: boolean, attemptsLeft = 2): Deferred<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(finishActivity(activityId, isForced));
    } catch (error) {
      if (isAlreadyDelivered(error)) return;
      if (attemptsLeft === 0 || !isTransientNetworkError(error)) throw error;
      await dispatch(finish(activityId, isForced, attemptsLeft - 1));
    }
  };

const isAlreadyDelivered = (error: unknown) => readRefusal(error).errorMessage === 'exam already delivered';
