import { endOfDay, startOfDay } from '@/common/dateUtils';
import type { GroupSchedule } from '@/model/records/activity';

export type ActivityDates = GroupSchedule['dates'];

/** Opens an activity with the first moment of the day. An end date before that is dropped. */
export const openOn = ({ endDate }: ActivityDates, day: Date): ActivityDates => ({
  startDate: startOfDay(day),
  endDate: endDate && endDate > day ? endDate : null,
});

/** Closes an activity with the last moment of the day. */
export const closeOn = ({ startDate }: ActivityDates, day: Date): ActivityDates => ({
  startDate,
  endDate: endOfDay(day),
});
