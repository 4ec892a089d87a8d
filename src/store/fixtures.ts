import { applyMiddleware, createStore } from 'redux';
import { type ResourceAction, resourceActions } from '@/data/resources/state/resourceReducer';
import type { DataOf, ParamsOf, ResourceName } from '@/data/resources/state/resourceTable';
import { User, type UserRecord } from '@/model/models/User';
import type { AppAction } from './actionTable';
import { appReducer } from './appReducer';
import type { AppStore } from './configureStore';
import { createDeferredActions } from './deferredActions';
import { type RootState, rootReducer } from './rootReducer';

// For tests.

/** The state after these actions, from an empty one or from that of an earlier call. */
export function play(actions: AppAction[], before?: RootState): RootState {
  return actions.reduce(rootReducer, before ?? rootReducer(undefined, { type: 'PRIME_STATE' }));
}

/** The real store, and a list of all actions that have reached it. */
export function createTestStore() {
  const told: AppAction[] = [];
  const reduce: typeof appReducer = (state, action) => {
    told.push(action);
    return appReducer(state, action);
  };
  const store = createStore(reduce, undefined, applyMiddleware(createDeferredActions())) as AppStore;
  return { ...store, told };
}

/** What a fetch tells the store, step by step. */
export function fetchOf<N extends ResourceName>(name: N, params: ParamsOf<N>, user?: User) {
  const types = resourceActions(name);
  const action = (type: string, fields = {}) =>
    ({ type, params, user, fetchId: `fetch ${name}`, ...fields }) as unknown as ResourceAction;
  return {
    request: action(types.fetchRequest),
    success: (data: DataOf<N>) => action(types.fetchSuccess, { data }),
    error: action(types.fetchError, { error: new Error('offline') }),
    /** Asked for and received. */
    done: (data: DataOf<N>) => [action(types.fetchRequest), action(types.fetchSuccess, { data })],
  };
}

export const makeUser = (fields: UserRecord = {}) =>
  User.load({ membershipId: 'ana', name: 'Ana', token: 'Bearer a', roles: ['student'], ...fields });
