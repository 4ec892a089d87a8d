import { applyMiddleware, createStore } from 'redux';
import { within } from '@/common/promiseUtils';
import { reduxMiddleware } from '@/common/reduxMiddleware';
import { watchKind } from '@/platform/network/connectivity';
import { appReducer } from './appReducer';
import { createDeferredActions, type Dispatch, type GetState } from './deferredActions';
import { beforeSaveChange } from './persistence/beforeSaveChange';
import { createPersistence } from './persistence/createPersistence';
import { longestReadMs } from './persistence/PathEntry';
import { getStoredUser } from './persistence/storedUser';

export interface AppStore {
  dispatch: Dispatch;
  getState: GetState;
  subscribe(listener: () => void): () => void;
}

/** Makes the one store of the app from what the last run has saved, and keeps it saved. */
export async function configureStore(): Promise<AppStore> {
  const persistence = createPersistence(appReducer(undefined, { type: 'PRIME_STATE' }), beforeSaveChange);
  // Undefined when it is unreadable: that is no reason to give up anybody's work.
  const [storedUser, restored] = await Promise.all([
    within(longestReadMs, getStoredUser()).catch(() => undefined),
    persistence.readBack(),
  ]);
  // A logout that was killed on its way ends here, before anybody signs in.
  const state = storedUser === null ? appReducer(restored, { type: 'LOGOUT_SUCCESS' }) : restored;

  const store = createStore(appReducer, state, applyMiddleware(createDeferredActions(), reduxMiddleware));
  // The first of all subscribers: a clean-up must not hide behind the next change.
  persistence.watch(store, restored);
  watchKind((kind) => store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: kind !== 'none' }));
  return store as AppStore;
}
