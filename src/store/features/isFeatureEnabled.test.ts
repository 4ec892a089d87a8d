import { version } from '@/platform/appInfo';
import { makeUser, play } from '../fixtures';
import type { Feature } from './features';
import { getFeatureFlag, isFeatureEnabled } from './isFeatureEnabled';

const withFeatures = (features: Feature[], membershipId = 'ana') =>
  play([
    { type: 'LOGIN_SUCCESS', data: makeUser() },
    { type: 'FEATURES_RECEIVED', featuresByMembershipId: { [membershipId]: features } },
  ]);
const next = `${Number.parseInt(version, 10) + 1}.0.0`;

test.each<[string, Feature['flags'], boolean]>([
  ['without conditions', undefined, true],
  ['without a minimum', {}, true],
  ['for this very version', { min_app_version: version }, true],
  ['for versions as numbers, not as texts', { min_app_version: '7.10.3' }, true],
  ['for later versions', { min_app_version: next }, false],
  ['for later versions on phones', { min_app_version: '1.0.0', min_app_version_rn: next }, false],
  ['for phones too', { min_app_version_rn: '1.0.0', min_app_version_web: next }, true],
  ['for the web alone', { min_app_version_web: '1.0.0' }, false],
  ['with a minimum that nobody can read', { min_app_version: 'soon' }, false],
])('a feature %s', (_, flags, isEnabled) => {
  expect(isFeatureEnabled(withFeatures([{ name: 'support-text', flags }]), 'support-text')).toBe(isEnabled);
});

test('any of several entries may switch a feature on, if it passes the caller too', () => {
  const entry = (subject: string): Feature => ({ name: 'practice', flags: { subject_ids: [subject], date: subject } });
  const state = withFeatures([entry('maths'), entry('history')]);
  const isFor = (subject: string) =>
    isFeatureEnabled(state, 'practice', (flags) => Boolean(flags.subject_ids?.includes(subject)));
  expect([isFor('maths'), isFor('history'), isFor('music')]).toEqual([true, true, false]);
  expect([getFeatureFlag(state, 'practice', 'date'), getFeatureFlag(state, 'other', 'date')]).toEqual([
    'maths',
    undefined,
  ]);
});

test("another membership's features are off", () => {
  expect(isFeatureEnabled(withFeatures([{ name: 'support-text' }], 'bia'), 'support-text')).toBe(false);
});

test('a failed fetch leaves the flags of the last one', () => {
  const before = withFeatures([{ name: 'support-text' }]);
  const asked = play([{ type: 'FEATURES_REQUESTED' }], before);
  expect(asked.features.fetched).toBe(false);
  expect(play([{ type: 'FEATURES_REQUEST_ERROR', error: null }], asked).features).toEqual(before.features);
});
