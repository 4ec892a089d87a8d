import { User } from '@/model/models/User';
import { makeInterval, makeStudentGroup } from '@/model/syllabi/fixtures';
import {
  getStudentCurrentMainStudentGroup,
  getStudentGroupFullName,
  getStudentGroupsEventProperties,
  isUserForcedToChooseStudentGroup,
  studentGroupWasRecentlyEdited,
} from './studentGroupUtils';

const now = new Date(2024, 4, 10);
beforeEach(() => jest.useFakeTimers({ now }));
afterAll(() => jest.useRealTimers());

const student = new User({ roles: ['student'] });
const special = makeStudentGroup({ id: 'special', isSpecialGroup: true });
const main = makeStudentGroup();
const withoutYear = makeStudentGroup({ calendarYear: undefined });
const lastYears = makeStudentGroup({ calendarYear: 2023 });

it.each([
  ['with no class', student, [main], [], makeInterval(), true],
  ['with a special class only', student, [main], [special, lastYears], makeInterval(), true],
  ['with a class', student, [main], [special, main], makeInterval(), false],
  ['with a class without a year', student, [main], [withoutYear], makeInterval(), false],
  ['that was offered none', student, [], [special], makeInterval(), false],
  ['who is a teacher', new User({ roles: ['teacher'] }), [main], [], makeInterval(), false],
  ['out of term', student, [main], [], makeInterval({ endDate: now }), false],
  ["in last year's interval", student, [main], [], makeInterval({ calendarYear: 2023 }), false],
])('someone %s: must choose a class is %s', (...[, user, offered, joined, interval, expected]) => {
  expect(isUserForcedToChooseStudentGroup(user, offered, joined, [interval])).toBe(expected);
});

it('has no main class on the first day of a new year', () => {
  expect(getStudentCurrentMainStudentGroup([special, main])).toBe(main);
  jest.setSystemTime(new Date(2025, 0, 1));
  expect(getStudentCurrentMainStudentGroup([special, main])).toBeUndefined();
});

it('holds the class for seven days after a change', () => {
  const user = new User({ mainStudentGroupEditedAt: now });
  jest.setSystemTime(now.getTime() + 604_800_000);
  expect(studentGroupWasRecentlyEdited(user)).toBe(true);
  jest.setSystemTime(now.getTime() + 604_800_001);
  expect(studentGroupWasRecentlyEdited(user)).toBe(false);
  expect(studentGroupWasRecentlyEdited(student)).toBe(false);
});

it('names the school unit where there are several', () => {
  const north = makeStudentGroup({ id: 'g2', name: '7° B', schoolUnit: 'Norte' });
  expect(getStudentGroupFullName('g1', [main])).toBe('7° A');
  expect(getStudentGroupFullName('g1', [main, north])).toBe('7° A - Centro');
  expect(getStudentGroupFullName('gone', [main, north])).toBe('');
  expect(getStudentGroupsEventProperties([north, main, special])).toEqual({
    'Student Groups': ['7° A - Centro', '7° A - Centro', '7° B - Norte'],
    'School Units': ['Centro', 'Norte'],
    'School Years': ['7° ano'],
  });
});
