import { RequestError } from '@/common/RequestError';
import type { Deferred } from '@/store/deferredActions';

/** For this long a request without a reply counts as under way. */
export const underWayMs = 120_000;

/** A time ahead of the clock was taken while the device had a wrong date. */
export const isRecent = (time: Date | number | undefined) =>
  time !== undefined && Math.abs(Date.now() - Number(time)) < underWayMs;

/**
 * Sends a write of answers and tells whether it stands for good. An earlier one that was given up may still be worked
 * on at the service, and would then put the older answers back: what was written meanwhile has to be sent again.
 */
export const writeAnswers =
  (place: string, send: () => Promise<unknown>): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { answerWrites, connectionStatus } = getState();
    const before = answerWrites[place];
    // What is still marked as under way was cut off with an earlier run.
    const lostAt = before?.startedAt ?? before?.lostAt;
    const startedAt = Date.now();
    dispatch({ type: 'ANSWER_WRITE_CHANGED', place, write: { startedAt, lostAt } });

    const settle = (lostAt: number | undefined) => {
      const isForGood = !isRecent(lostAt);
      dispatch({ type: 'ANSWER_WRITE_CHANGED', place, write: isForGood ? undefined : { lostAt } });
      return isForGood;
    };
    try {
      await send();
    } catch (error) {
      const isRefused = error instanceof RequestError && error.status < 500;
      const hasLeft = connectionStatus.isOnline && !isRefused;
      settle(hasLeft ? startedAt : lostAt);
      throw error;
    }
    return settle(lostAt);
  };
