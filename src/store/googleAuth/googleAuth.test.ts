import type { AppAction } from '../actionTable';
import { play } from '../fixtures';
import { rootReducer } from '../rootReducer';

const asked: AppAction = { type: 'GOOGLE_AUTH_REQUESTED' };
const failed: AppAction = { type: 'GOOGLE_AUTH_FAIL' };
const given: AppAction = { type: 'GOOGLE_AUTH_SUCCESS', refreshToken: 'token' };

test.each<[AppAction[], object]>([
  [[given, asked], { status: 'PENDING', refreshToken: null, showNotification: false }],
  [[given, failed], { status: 'FAIL', refreshToken: null, showNotification: true }],
  [[failed, asked], { status: 'PENDING', refreshToken: null, showNotification: true }],
  [[failed, asked, given], { status: 'SUCCESS', refreshToken: 'token', showNotification: false }],
  [
    [failed, { type: 'GOOGLE_AUTH_FAIL_RESET_NOTIFICATION' }],
    { status: 'FAIL', refreshToken: null, showNotification: false },
  ],
])('%j', (actions, googleAuth) => {
  expect(play(actions).googleAuth).toEqual(googleAuth);
});

test('what is saved in part comes back whole', () => {
  const stored = { googleAuth: { status: 'SUCCESS', refreshToken: 'token' }, features: { featuresByMembershipId: {} } };
  const state = rootReducer(stored as object, { type: 'PRIME_STATE' });
  expect(state.googleAuth).toEqual({ ...stored.googleAuth, showNotification: false });
  expect(state.features).toEqual({ featuresByMembershipId: {}, fetched: false, isMembershipChanging: false });
});
