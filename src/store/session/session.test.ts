import type { AppAction } from '../actionTable';
import { makeUser, play } from '../fixtures';

const signedIn = play([{ type: 'LOGIN_SUCCESS', data: makeUser() }]);
const error = new Error('unexpected');

test.each<[AppAction, boolean, boolean, string]>([
  [{ type: 'LOGIN_REQUIRED' }, false, false, ''],
  [{ type: 'LOGIN_FAILED', error }, false, true, 'generic'],
  [{ type: 'LOGIN_NO_ORVANA_ACCESS' }, false, false, 'noOrvanaAccess'],
  [{ type: 'LOGIN_NETWORK_FAILED' }, false, true, 'networkFailed'],
  [{ type: 'LOGIN_WRONG_CREDENTIALS' }, false, true, 'wrongCredentials'],
  [{ type: 'SIGNUP_FAILED', error }, true, true, 'generic'],
])('%j', (action, loggedIn, failed, errorType) => {
  const state = play([action], signedIn);
  expect(state.authentication).toMatchObject({ loggedIn, loginStatus: { failed, errorType } });
  expect(play([{ type: 'LOGIN_REQUESTED' }], state).authentication.loginStatus).toEqual({
    failed: false,
    errorType: '',
  });
});

test('the outcome of a password reset is forgotten when the user leaves', () => {
  const outcome = (...actions: AppAction[]) => play(actions).authentication.passwordReset;
  const failed: AppAction = { type: 'PASSWORD_RESET_ACCOUNT_NOT_FOUND', data: 'ana' };
  expect(outcome(failed)).toEqual({ succeeded: false, failed: true, errorType: 'userAccountNotFound' });
  expect(outcome(failed, { type: 'PASSWORD_RESET_SUCCEEDED' })).toEqual({
    succeeded: true,
    failed: false,
    errorType: '',
  });
  expect(outcome(failed, { type: 'PASSWORD_RESET_FINISHED' })).toEqual({
    succeeded: false,
    failed: false,
    errorType: '',
  });
});

test('a logout that a change of membership has overtaken is over, also for whoever changes back', () => {
  const user = makeUser();
  const overtaken = play([
    { type: 'LOGOUT_REQUEST', membershipId: user.membershipId },
    { type: 'SWITCH_MEMBERSHIP_SUCCESS', data: user },
  ]);
  expect(overtaken.authentication.leavingId).toBeNull();
});

test('a device keeps its session id', () => {
  const first = play([{ type: 'SAVE_ACTIVE_SESSION_ID' }]);
  expect(first.activeSessionId).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  expect(play([{ type: 'SAVE_ACTIVE_SESSION_ID' }], first)).toBe(first);
});

test('the lowest version stays known when its next fetch fails, but does not count', () => {
  const state = play([
    { type: 'APP_VERSION_RECEIVED', appVersion: { mandatoryVersion: '7.0.0' } },
    { type: 'APP_VERSION_RECEIVE_ERROR', error },
  ]);
  expect([state.appVersion, state.appVersionStatus]).toEqual([
    { mandatoryVersion: '7.0.0' },
    { fetched: false, fetchError: true },
  ]);
});
