import { groupBy, range, sumBy } from 'es-toolkit';
import { dateString } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import type { Activity } from '@/model/records/activity';

export interface DayActivities {
  /** "YYYY/MM/DD", local. */
  day: string;
  activities: Activity[];
}

/** The seven days of the week that holds the date, from Monday. Each activity stands on the day of its deadline. */
export function getWeekActivitiesByDay(activities: Activity[], date: Date): DayActivities[] {
  const monday = dayjs(date).startOf('isoWeek');
  const activitiesByDay = groupBy(activities, ({ endDate }) => (endDate ? dateString(endDate) : ''));
  return range(7).map((index) => {
    const day = dateString(monday.add(index, 'day').toDate());
    return { day, activities: activitiesByDay[day] ?? [] };
  });
}

export const countActivities = (week: DayActivities[]) => sumBy(week, ({ activities }) => activities.length);
