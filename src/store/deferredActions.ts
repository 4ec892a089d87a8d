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

/** Whether the session of this dispatch goes on: the store runs nothing more for one that has ended. */
export function isSessionOpen(dispatch: Dispatch): boolean {
  let isOpen = false;
  dispatch(() => {
    isOpen = true;
  });
  return isOpen;
}

const ofTheWholeRun = new WeakSet<Deferred>();

/** Work of the app itself, such as the version poll: it goes on whoever is signed in. */
export function forTheWholeRun<Result>(action: Deferred<Result>): Deferred<Result> {
  ofTheWholeRun.add(action);
  return action;
}

/** A deferred action at work for one person, with the one that started it. */
interface Task {
  session: number;
  startedBy: Task | null;
}

/**
 * Runs deferred actions and ends them with their session: what one dispatches after the signed-in member has changed
 * is dropped, so that a late reply never reaches the next person. The action that makes the change goes on in the new
 * session, and so do those that called it.
 */
export const createDeferredActions = (): Middleware<object, AppState> => (store) => (next) => {
  let session = 0;
  let lastMember: string | null = null;
  /** Whose plain action is being reduced, or being told to subscribers. */
  let acting: Task | null = null;

  /** Looks whether the member has changed. Subscribers dispatch before the action that changed it returns. */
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
      // Callers may await what they dispatch.
      if (hasEnded) return Promise.resolve();
      return action(dispatchFor({ session: now, startedBy: task }), store.getState);
    }
    return dispatch as Dispatch;
  };

  const dispatch = dispatchFor(null);
  return (action) => dispatch(action as AppAction);
};
