import { applyMiddleware, createStore } from 'redux';
import { makeActivity } from '@/model/activities/fixtures';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from './actionTable';
import { appReducer } from './appReducer';
import type { AppStore } from './configureStore';
import { createDeferredActions, type Deferred, forTheWholeRun } from './deferredActions';
import { fetchOf, makeUser } from './fixtures';

const ana = makeUser();
const bia = makeUser({ membershipId: 'bia' });
const login = (data = ana): AppAction => ({ type: 'LOGIN_SUCCESS', data });
const change = (newScale: number): AppAction => ({ type: 'CHANGE_FONT_SCALE', newScale });

let store: AppStore;
beforeEach(() => {
  store = createStore(appReducer, applyMiddleware(createDeferredActions())) as AppStore;
  store.dispatch(login());
});

/** Gives an action that runs the given ones, but not before `letGo` is called. */
function late(...actions: (AppAction | Deferred)[]) {
  let letGo = () => {};
  const waiting = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  const action: Deferred<Promise<string>> = async (dispatch) => {
    await waiting;
    for (const next of actions) await (typeof next === 'function' ? dispatch(next) : dispatch(next));
    return 'settled';
  };
  return { action, letGo };
}

test('gives back what a deferred action returns, and lets it see the state', () => {
  expect(store.dispatch((_, getState) => getState().user.name)).toBe('Ana');
  store.dispatch((dispatch) => dispatch(change(2)));
  expect(store.getState().fontScale).toBe(2);
});

describe('what a deferred action dispatches late', () => {
  const activities = fetchOf('studentActivitiesResource', { syllabusInterval: makeInterval() }, ana);
  const logout: AppAction = { type: 'LOGOUT_SUCCESS' };

  test.each<[string, AppAction[]]>([
    ['a logout', [logout]],
    ['a login of someone else', [logout, login(bia)]],
    ['a change of membership', [{ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia }]],
    ['a new login of the same member', [logout, login()]],
  ])('is dropped after %s, and its promise settles', async (_, between) => {
    const { action, letGo } = late(change(2), (dispatch) => dispatch(change(3)), activities.success([makeActivity()]));
    const result = store.dispatch(action);
    for (const step of between) store.dispatch(step);
    const state = store.getState();
    letGo();
    expect(await result).toBe('settled');
    expect(store.getState()).toBe(state);
  });

  test('arrives when the same user was only read again', async () => {
    const { action, letGo } = late(change(2));
    const result = store.dispatch(action);
    store.dispatch(login(makeUser()));
    letGo();
    await result;
    expect(store.getState().fontScale).toBe(2);
  });

  test('arrives when it is work for the whole run, whoever started it', async () => {
    const { action, letGo } = late(change(2));
    const result = store.dispatch((dispatch) => dispatch(forTheWholeRun(action)));
    store.dispatch(logout);
    letGo();
    await result;
    expect(store.getState().fontScale).toBe(2);
  });
});

test('the action that changes the member goes on, with those that called it and no others', async () => {
  const bystander = late(change(1.5));
  const change2: Deferred<Promise<void>> = async (dispatch) => {
    await null;
    dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia });
    await null;
    dispatch({ type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [['after']] });
  };
  await store.dispatch(async (dispatch) => {
    const other = dispatch(bystander.action);
    await dispatch(change2);
    bystander.letGo();
    await other;
    dispatch({ type: 'UPDATE_NAME', name: 'caller' });
  });
  const { tagCombinations, signup, fontScale } = store.getState();
  expect({ tagCombinations, name: signup.fullName, fontScale }).toEqual({
    tagCombinations: [['after']],
    name: 'caller',
    fontScale: null,
  });
});

test('what a subscriber starts when it hears of a login belongs to the new session', async () => {
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  const load = late(change(2));
  let loading: unknown;
  const stop = store.subscribe(() => {
    if (store.getState().authentication.loggedIn) loading ??= store.dispatch(load.action);
  });
  store.dispatch(login(bia));
  stop();
  load.letGo();
  expect(await loading).toBe('settled');
  expect(store.getState().fontScale).toBe(2);
});

test('a caller whose plain action made a subscriber sign the user out is not carried over', async () => {
  const stop = store.subscribe(() => {
    stop();
    store.dispatch({ type: 'LOGOUT_SUCCESS' });
  });
  await store.dispatch(async (dispatch) => {
    dispatch(change(2));
    dispatch(change(3));
  });
  expect(store.getState().fontScale).toBeNull();
});
