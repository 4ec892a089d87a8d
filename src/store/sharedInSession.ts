import { type Deferred, type GetState, isSessionOpen } from './deferredActions';

interface Work<Result> {
  isOfThisSession(): boolean;
  done: Promise<Result>;
}

/**
 * Whoever asks for the action while it is under way gets the same outcome, unless another person has signed in
 * meanwhile. The requests of the action need a time limit: if it never ended, nobody could start it again.
 */
export function sharedInSession<Result>(action: Deferred<Promise<Result>>): () => Deferred<Promise<Result>> {
  const shared = sharedForEach((_: '') => action);
  return () => shared('');
}

/**
 * As `sharedInSession`, but for each key by itself. While an action runs, the other arguments of a second call are
 * ignored. That is right for a fetch. After a write, the caller must check whether its own text was sent.
 */
export function sharedForEach<Key, Rest extends unknown[], Result>(
  action: (key: Key, ...rest: Rest) => Deferred<Promise<Result>>,
) {
  const underWay = new WeakMap<GetState, Map<Key, Work<Result>>>();

  const find = (getState: GetState, key: Key) => {
    const work = underWay.get(getState)?.get(key);
    return work?.isOfThisSession() ? work.done : undefined;
  };
  const share =
    (key: Key, ...rest: Rest): Deferred<Promise<Result>> =>
    (dispatch, getState) => {
      const joined = find(getState, key);
      if (joined) return joined;
      const works = underWay.get(getState) ?? new Map<Key, Work<Result>>();
      underWay.set(getState, works);
      const work: Work<Result> = {
        isOfThisSession: () => isSessionOpen(dispatch),
        done: action(key, ...rest)(dispatch, getState).finally(() => {
          if (works.get(key) === work) works.delete(key);
        }),
      };
      works.set(key, work);
      return work.done;
    };
  return Object.assign(share, {
    /** Gives what is under way for a key, or nothing. */
    underWay:
      (key: Key): Deferred<Promise<Result> | undefined> =>
      (_, getState) =>
        find(getState, key),
  });
}
