import type { Middleware } from 'redux';
import type { AppAction } from './actionTable';
import type { AppState } from './appReducer';

export type GetState = () => AppState;

/** An action that does its work over time and dispatches plain ones on the way. */
export type Deferred<Result = unknown> = (dispatch: Dispatch, getState: GetState) => Result;

export interface Dispatch {
  (action: AppAction): AppAction;
  <Result>(action: Deferred<Result>): Result;
}

/** Whether the session of this dispatch goes on: the store runs nothing more for a session that has ended. */
export function isSessionOpen(dispatch: Dispatch): boolean {
  let isOpen = false;
  dispatch(() => {
    isOpen = true;
  });
  return isOpen;
}

const ofTheWholeRun = new WeakSet<Deferred>();

/** Work of the app itself, such as `syncAppVersion`: it goes on whoever is signed in. */
export function forTheWholeRun<Result>(action: Deferred<Result>): Deferred<Result> {
  ofTheWholeRun.add(action);
  return action;
}

/** A deferred action that is running, and the task that started it. */
interface Task {
  session: number;
  startedBy: Task | null;
}

/**
 * Runs deferred actions, and ends them with their session: after a sign-out or a change of member, whatever they
 * dispatch is dropped. A late reply would otherwise reach the next person. Only the action that changes the member, and
 * those that called it, go on in the new session.
 */
export const createDeferredActions = (): Middleware<object, AppState> => (store) => (next) => {
  let session = 0;
  let lastMember: string | null = null;
  /** The task whose plain action is being reduced, or being told to subscribers. */
  let acting: Task | null = null;

  /**
   * Gives the present session, and begins a new one if the signed-in member has changed. Each dispatch asks anew, since
   * subscribers dispatch before the action that has changed the member returns.
   */
  function currentSession(): number {
    const { authentication, user } = store.getState();
    const member = authentication.loggedIn ? user.membershipId : null;
    if (member !== lastMember) {
      lastMember = member;
      session += 1;
      for (let task = acting; task; task = task.startedBy) task.session = session;
    }
    return session;
  }

  function reduce(action: AppAction, task: Task | null) {
    const outer = acting;
    acting = task;
    try {
      return next(action);
    } finally {
      currentSession();
      acting = outer;
    }
  }

  /** For the work of one task; null stands for the app itself. */
  const dispatchFor = (task: Task | null): Dispatch => {
    function dispatch(action: AppAction | Deferred) {
      const now = currentSession();
      const hasEnded = task !== null && task.session !== now;
      if (typeof action !== 'function') return hasEnded ? action : reduce(action, task);
      if (ofTheWholeRun.has(action)) return action(dispatchFor(null), store.getState);
      // A promise, since callers may call `then` or `catch` on what they dispatch.
      if (hasEnded) return Promise.resolve();
      return action(dispatchFor({ session: now, startedBy: task }), store.getState);
    }
    return dispatch as Dispatch;
  };

  const dispatch = dispatchFor(null);
  return (action) => dispatch(action as AppAction);
};
