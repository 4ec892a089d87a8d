import { now } from '@/common/dateUtils';
import type { AppStore } from '@/store/configureStore';
import type { Deferred } from '@/store/deferredActions';
import type { StepKind } from '@/store/writes/steps';
import { bringSteps } from './bringSteps';
import { isRefused } from './isRefused';
import { changePresses, getSaved, inTurn } from './stepsInStore';
import { isOver, watchMs } from './watchTimes';

/** In ms, after a look that has failed. */
const retryMs = 30_000;

/** Looks after what was saved each time that the minutes of a press are over. */
export function watchSteps({ dispatch, getState, subscribe }: AppStore): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let { writes } = getState();
  const setTimer = () => {
    clearTimeout(timer);
    const presses = Object.values(writes).flatMap(({ saved }) => saved?.presses ?? []);
    if (presses.length === 0) return;
    const left = Math.min(...presses.map(({ until }) => until)) - now().getTime();
    timer = setTimeout(() => dispatch(repeatSteps()).then(setTimer), left > 0 ? Math.min(left, watchMs) : retryMs);
  };
  setTimer();
  subscribe(() => {
    if (writes === getState().writes) return;
    ({ writes } = getState());
    setTimer();
  });
}

/** Does once more what an older request has undone. Never rejects. */
export const repeatSteps = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const all = Object.values(getState().writes).flatMap(({ saved }) => saved ?? []);
  await Promise.all(all.map(({ kind, id }) => dispatch(repeatOne(kind, id))));
};

const repeatOne =
  (kind: StepKind, id: string): Deferred<Promise<void>> =>
  (dispatch, getState) =>
    inTurn(getState, kind, id, async () => {
      const { presses } = getSaved(getState, kind, id);
      const isAwaited = presses.some(({ status }) => status === 'pressed');
      if (isAwaited || !presses.some(isOver) || !getState().connectionStatus.isOnline) return;
      let isSettled = true;
      try {
        await dispatch(bringSteps(kind, id));
      } catch (error) {
        isSettled = isRefused(error);
      }
      // What was written over an earlier press has to be known for as long as that one, or it would come back.
      let longest = 0;
      dispatch(
        changePresses(kind, id, (press) => {
          // After a failed look the end moves along with the next one.
          const until = !isOver(press) ? press.until : isSettled ? 0 : now().getTime() + retryMs;
          // The app never does again what the form has got back, so that no later press has to outlast it.
          if (press.status === 'given back') return until > 0 ? [{ ...press, until }] : [];
          longest = Math.max(longest, until);
          return longest > 0 ? [{ ...press, until: longest }] : [];
        }),
      );
    });
