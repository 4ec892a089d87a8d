import { User } from '@/model/models/User';
import { makeInterval } from './fixtures';
import {
  areSyllabusIntervalsEquivalent,
  getCurrentSyllabusInterval,
  getDefaultSyllabusInterval,
  getLastYearSyllabusInterval,
  isDefaultContentModeEnabled,
  isSyllabusIntervalFuture,
  isSyllabusIntervalInThePast,
} from './intervals';

const now = new Date(2025, 0, 1);
const past = makeInterval();
const current = makeInterval({
  displayName: '2025',
  startDate: now,
  endDate: new Date(2026, 0, 1),
  calendarYear: 2025,
});
const future = makeInterval({ displayName: '2026', startDate: new Date(2026, 0, 1), endDate: new Date(2027, 0, 1) });

beforeAll(() => jest.useFakeTimers({ now }));
afterAll(() => jest.useRealTimers());

it('counts the start of an interval in, and its end out', () => {
  expect(getCurrentSyllabusInterval([past, current, future])).toBe(current);
  expect([past, current, future].map(isSyllabusIntervalInThePast)).toEqual([true, false, false]);
  expect([past, current, future].map(isSyllabusIntervalFuture)).toEqual([false, false, true]);
});

it('finds the interval of a year ago, or makes one up', () => {
  expect(getLastYearSyllabusInterval([current, past])).toBe(past);
  expect(getLastYearSyllabusInterval([current, future])).toEqual({
    displayName: '2024',
    startDate: new Date(2023, 11, 31),
    endDate: new Date(2024, 11, 31),
    syllabusIds: [],
    calendarYear: 2024,
  });
});

it('shows the latest interval when none is current, but not to coordinators', () => {
  const [student, coordinator] = [new User({ roles: ['student'] }), new User({ roles: ['coordinator'] })];
  expect(getDefaultSyllabusInterval([past, future], student)).toBe(future);
  expect(getDefaultSyllabusInterval([past, future], coordinator)).toBeNull();
  expect(getDefaultSyllabusInterval([past, current, future], coordinator)).toBe(current);
  expect(getDefaultSyllabusInterval([], student)).toBeNull();
});

it.each([
  ['reordered', [{ ...current, syllabusIds: ['b', 'a', 'a'] }, past], true],
  ['moved', [{ ...current, syllabusIds: ['a', 'b'], endDate: now }, past], false],
  ['renamed', [{ ...current, syllabusIds: ['a', 'b'], displayName: 'x' }, past], false],
  ['longer', [{ ...current, syllabusIds: ['a', 'b'] }, past, future], false],
])('compares with a list that is %s', (_, second, expected) => {
  const copy = { ...past, startDate: new Date(past.startDate) };
  expect(areSyllabusIntervalsEquivalent([copy, { ...current, syllabusIds: ['a', 'b'] }], second)).toBe(expected);
});

it('gives the default material to students of an interval without syllabi', () => {
  const empty = makeInterval({ syllabusIds: [] });
  expect(isDefaultContentModeEnabled(empty, new User({ roles: ['student'] }))).toBe(true);
  expect(isDefaultContentModeEnabled(empty, new User({ roles: ['teacher'] }))).toBe(false);
  expect(isDefaultContentModeEnabled(past, new User({ roles: ['student'] }))).toBe(false);
  expect(isDefaultContentModeEnabled(null, new User({ roles: ['student'] }))).toBe(false);
});
