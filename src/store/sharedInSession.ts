import { type Deferred, type GetState, isSessionOpen } from './deferredActions';

interface Work<Result> {
  getState: GetState;
  isOfThisSession(): boolean;
  done: Promise<Result>;
}

/**
 * Whoever asks for it while it is under way gets the same outcome, unless another person has signed in meanwhile. So it
 * must end: its requests need a time limit.
 */
export function sharedInSession<Result>(action: Deferred<Promise<Result>>): () => Deferred<Promise<Result>> {
  let underWay: Work<Result> | undefined;
  return () => (dispatch, getState) => {
    if (underWay?.getState === getState && underWay.isOfThisSession()) return underWay.done;
    const work: Work<Result> = {
      getState,
      isOfThisSession: () => isSessionOpen(dispatch),
      done: action(dispatch, getState).finally(() => {
        if (underWay === work) underWay = undefined;
      }),
    };
    underWay = work;
    return work.done;
  };
}
