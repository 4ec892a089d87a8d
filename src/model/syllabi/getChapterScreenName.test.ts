import { User } from '@/model/models/User';
import type { Role } from '@/model/records/people';
import { device } from '@/platform/pretend/pretend';
import { makeInterval } from './fixtures';
import { getChapterScreenName } from './getChapterScreenName';

const now = new Date(2025, 0, 1);
const intervals = {
  none: null,
  past: makeInterval({ startDate: new Date(2024, 0, 1), endDate: now }),
  'just begun': makeInterval({ startDate: now, endDate: new Date(2026, 0, 1) }),
  future: makeInterval({ startDate: new Date(2025, 0, 2), endDate: new Date(2026, 0, 1) }),
};

beforeAll(() => jest.useFakeTimers({ now }));
afterEach(() => {
  device.os = 'android';
});
afterAll(() => jest.useRealTimers());

it.each<[Role, 'android' | 'web', boolean, string]>([
  ['student', 'android', false, 'none, past, just begun, future'],
  ['teacher', 'android', false, 'past, just begun'],
  ['coordinator', 'android', true, ''],
  ['coordinator', 'web', false, ''],
  ['coordinator', 'web', true, 'past, just begun'],
  ['unknown' as Role, 'web', true, ''],
])('%s on %s, flag %s, opens the whole chapter in: %s', (role, os, flag, expected) => {
  device.os = os;
  const user = new User({ roles: [role] });
  const whole = Object.entries(intervals).filter(
    ([, interval]) => getChapterScreenName(interval, user, flag) === 'ChapterOverview',
  );
  expect(whole.map(([name]) => name).join(', ')).toBe(expected);
});
