import { isEqual, maxBy } from 'es-toolkit';
import { currentYear, now } from '@/common/dateUtils';
import type { User } from '@/model/models/User';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { Platform } from '@/platform/Platform';

type Maybe<T> = T | null | undefined;

const isWithin = ({ startDate, endDate }: SyllabusInterval, at: Date) => startDate <= at && at < endDate;

export function getCurrentSyllabusInterval(intervals: readonly SyllabusInterval[], at = now()) {
  return intervals.find((interval) => isWithin(interval, at)) ?? null;
}

/** The interval that was current a year ago. If there was none, an interval without syllabi is made up. */
export function getLastYearSyllabusInterval(intervals: readonly SyllabusInterval[]): SyllabusInterval {
  const aYearAgo = now();
  aYearAgo.setFullYear(aYearAgo.getFullYear() - 1);
  const calendarYear = aYearAgo.getFullYear();
  return (
    getCurrentSyllabusInterval(intervals, aYearAgo) ?? {
      displayName: String(calendarYear),
      startDate: new Date(calendarYear - 1, 11, 31),
      endDate: new Date(calendarYear, 11, 31),
      syllabusIds: [],
      calendarYear,
    }
  );
}

/** If no interval is current, users who can switch between intervals get the latest one. All others get null. */
export function getDefaultSyllabusInterval(intervals: readonly SyllabusInterval[], user: User, at?: Date) {
  const current = getCurrentSyllabusInterval(intervals, at);
  if (current || !canRoleChangeSyllabusIntervals(user)) return current;
  return maxBy(intervals, ({ startDate }) => startDate.getTime()) ?? null;
}

export function isSyllabusIntervalCurrent(interval: Maybe<SyllabusInterval>) {
  return Boolean(interval && isWithin(interval, now()));
}

/** The calendar year with which the interval's name begins; NaN without an interval. */
export const getNamedYear = (interval: Maybe<Pick<SyllabusInterval, 'displayName'>>) =>
  Number.parseInt(interval?.displayName ?? '', 10);

export function isSyllabusIntervalFromCurrentYear(interval: Maybe<SyllabusInterval>) {
  return interval?.calendarYear === currentYear();
}

export function isSyllabusIntervalInThePast(interval: Maybe<SyllabusInterval>) {
  return Boolean(interval && interval.endDate <= now());
}

export function isSyllabusIntervalFuture(interval: Maybe<SyllabusInterval>) {
  return Boolean(interval && interval.startDate > now());
}

export function doesSyllabusIntervalAllowCheckInsAndCheckOuts(interval: Maybe<SyllabusInterval>) {
  return !isSyllabusIntervalFuture(interval);
}

/** Whether both lists say the same, in any order of the intervals and of the syllabi in them. */
export function areSyllabusIntervalsEquivalent(
  first: readonly SyllabusInterval[],
  second: readonly SyllabusInterval[],
) {
  const comparable = (interval: SyllabusInterval) => ({ ...interval, syllabusIds: new Set(interval.syllabusIds) });
  const byName = new Map(second.map((interval) => [interval.displayName, comparable(interval)]));
  return (
    first.length === second.length &&
    first.every((interval) => isEqual(comparable(interval), byName.get(interval.displayName)))
  );
}

export function inferSyllabusIntervalFromSyllabusId(intervals: readonly SyllabusInterval[], syllabusId: string) {
  return intervals.find(({ syllabusIds }) => syllabusIds.includes(syllabusId));
}

export function canRoleChangeSyllabusIntervals(user: User) {
  return user.isTeacher() || user.isStudent() || (Platform.OS === 'web' && user.isCoordinator());
}

/** Students whose interval has no syllabus read the chapters that the publisher suggests for their school year. */
export function isDefaultContentModeEnabled(interval: Maybe<SyllabusInterval>, user: User) {
  return user.isStudent() && interval?.syllabusIds.length === 0;
}
