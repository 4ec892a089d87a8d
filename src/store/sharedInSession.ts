import { type Deferred, type GetState, isSessionOpen } from './deferredActions';

interface Work<Result> {
  isOfThisSession(): boolean;
  done: Promise<Result>;
}

/**
 * Whoever asks for it while it is under way gets the same outcome, unless another person has signed in meanwhile. So it
 * must end: its requests need a time limit.
 */
export function sharedInSession<Result>(action: Deferred<Promise<Result>>): () => Deferred<Promise<Result>> {
  const shared = sharedForEach((_: '') => action);
  return () => shared('');
}

/**
 * The same for each key by itself: what is asked for beside the key counts only for the first. That is right for what is
 * fetched. Whoever writes has to look again afterwards: the first may have sent an older text.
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
    /** Nothing while nobody has asked for it. */
    underWay:
      (key: Key): Deferred<Promise<Result> | undefined> =>
      (_, getState) =>
        find(getState, key),
  });
}
