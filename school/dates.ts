import dayjs from 'dayjs';

import type { Instant, LocalDate } from './wire/values';

/**
 * A date as the school's wall clock shows it, without offset or fraction, in the time zone of this machine. The app's
 * page runs on the same machine, so what is due at 18:00 is due at 18:00 there, too.
 */
export const localDate = (date: Date): LocalDate => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');

export const instant = (date: Date): Instant => date.toISOString();

/** A day named by its distance from today, "-3" or "+7 10:30", or a moment by its distance from now, "+40min". */
export const readDay = (text: string, now: Date): Date | null => {
  const [, minutes] = /^([+-]\d+)min$/.exec(text) ?? [];
  if (minutes) return dayjs(now).add(Number(minutes), 'minute').toDate();
  const found = /^([+-]?\d+)(?: ([01]\d|2[0-3]):([0-5]\d))?$/.exec(text);
  if (!found) return null;
  const [, days = '0', hour = '0', minute = '0'] = found;
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + Number(days), Number(hour), Number(minute));
};

/** Whole seconds from now to a date of the wall clock: 0 once it has passed, null where there is none. */
export const secondsUntil = (date: LocalDate | null | undefined, now: Date): number | null =>
  date ? Math.max(0, Math.ceil(dayjs(date).diff(now) / 1000)) : null;

/** The Monday that began the week, whatever day the library's language begins it with. */
export const mondayOf = (date: Date): dayjs.Dayjs =>
  dayjs(date)
    .startOf('day')
    .subtract((date.getDay() + 6) % 7, 'day');
