import { device } from '@/platform/pretend/pretend';
import type { AppAction } from '@/store/actionTable';
import { appReducer } from '@/store/appReducer';
import { makeUser } from '@/store/fixtures';
import { getFontScale, isFontScaleFeatureEnabled } from './fontScale';

const user = makeUser();
const signIn: AppAction = { type: 'LOGIN_SUCCESS', data: user };
const flag: AppAction = {
  type: 'FEATURES_RECEIVED',
  featuresByMembershipId: { [user.membershipId]: [{ name: 'accessibility/enable-font-scale' }] },
};
const choice: AppAction = { type: 'CHANGE_FONT_SCALE', newScale: 2 };

afterEach(() => {
  device.os = 'android';
  device.isChromebook = false;
});

it.each([
  ['a phone without the flag', 'android', false, [signIn, choice], false, 1],
  ['a phone that gets it again', 'android', false, [signIn, choice, flag], true, 2],
  ['nothing chosen', 'android', false, [signIn, flag], true, 1],
  ['a Chromebook', 'android', true, [signIn, choice], true, 2],
  ['a page of its own', 'web', false, [signIn, choice], true, 2],
] as const)('%s', (_, os, isChromebook, actions, isOffered, scale) => {
  Object.assign(device, { os, isChromebook });
  const state = actions.reduce(appReducer, appReducer(undefined, { type: 'PRIME_STATE' }));
  expect([isFontScaleFeatureEnabled(state), getFontScale(state)]).toEqual([isOffered, scale]);
});
