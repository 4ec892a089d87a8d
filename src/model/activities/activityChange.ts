import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { IntendedSituation } from '@/model/records/activity';
import type { ActivityDates } from './dates';

/** What a teacher has changed of an activity that a class has got. */
export type ActivityChange =
  /** A date is written as the clock on the school's wall shows it; null is no date. */
  { field: 'startDate' | 'endDate'; value: string | null } | { field: 'intendedSituation'; value: IntendedSituation };

/** Takes only the dates that somebody has touched. */
export const getDateChanges = (dates: Partial<ActivityDates>): ActivityChange[] =>
  (['startDate', 'endDate'] as const).flatMap((field) =>
    field in dates ? { field, value: activitiesAdapter.dateToRemote(dates[field]) } : [],
  );
