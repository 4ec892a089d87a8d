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

/** The one that held this moment a year ago, or one without syllabi in its place. */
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

/** Who may change intervals gets the latest one when none is current. */
export function getDefaultSyllabusInterval(intervals: readonly SyllabusInterval[], user: User, at?: Date) {
  const current = getCurrentSyllabusInterval(intervals, at);
  if (current || !canRoleChangeSyllabusIntervals(user)) return current;
  return maxBy(intervals, ({ startDate }) => startDate.getTime()) ?? null;
}

export function isSyllabusIntervalCurrent(interval: Maybe<SyllabusInterval>) {
  return Boolean(interval && isWithin(interval, now()));
}

/** The name of an interval begins with it. Not a number without an interval. */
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

/** In any order of the intervals, and of the syllabi in them. */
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

/** Students whose interval has no syllabus read the default material. */
export function isDefaultContentModeEnabled(interval: Maybe<SyllabusInterval>, user: User) {
  return user.isStudent() && interval?.syllabusIds.length === 0;
}
