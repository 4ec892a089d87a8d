import { endOfDay, startOfDay } from '@/common/dateUtils';
import type { GroupSchedule } from '@/model/records/activity';

export type ActivityDates = GroupSchedule['dates'];

/** It opens with the day. An end that would come before is gone. */
export const openOn = ({ endDate }: ActivityDates, day: Date): ActivityDates => ({
  startDate: startOfDay(day),
  endDate: endDate && endDate > day ? endDate : null,
});

/** It closes with the last moment of the day. */
export const closeOn = ({ startDate }: ActivityDates, day: Date): ActivityDates => ({
  startDate,
  endDate: endOfDay(day),
});
