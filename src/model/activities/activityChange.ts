import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { IntendedSituation } from '@/model/records/activity';
import type { ActivityDates } from './dates';

/** What a teacher has changed of an activity that a class has got. */
export type ActivityChange =
  /** As the clock on the school's wall shows it, or null for none. */
  { field: 'startDate' | 'endDate'; value: string | null } | { field: 'intendedSituation'; value: IntendedSituation };

/** Of the dates that somebody has touched. */
export const getDateChanges = (dates: Partial<ActivityDates>): ActivityChange[] =>
  (['startDate', 'endDate'] as const).flatMap((field) =>
    field in dates ? { field, value: activitiesAdapter.dateToRemote(dates[field]) } : [],
  );
