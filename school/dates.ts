import dayjs from 'dayjs';

import type { Instant, LocalDate } from './wire/values';

/**
 * The school's wall clock: no offset, no fraction. It hangs where this machine stands, whose page reads it in the same
 * zone: what is due at 18:00 is due at 18:00 on both.
 */
export const localDate = (date: Date): LocalDate => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');

export const instant = (date: Date): Instant => date.toISOString();

/** Whole seconds from now to a date of the wall clock; 0 once it has passed. */
export const secondsUntil = (date: LocalDate | null, now: Date): number =>
  date ? Math.max(0, Math.ceil(dayjs(date).diff(now) / 1000)) : 0;

/** The Monday that began the week, whatever day the library's language begins it with. */
export const mondayOf = (date: Date): dayjs.Dayjs =>
  dayjs(date)
    .startOf('day')
    .subtract((date.getDay() + 6) % 7, 'day');
