import type { ActivityKind, ShownActivity } from './joinWeek';

export type CountedStep = Pick<ShownActivity, 'kind' | 'isMarkedAsDone'>;

export function getCompletionStats(activities: readonly CountedStep[]) {
  const stats: Record<ActivityKind, { total: number; completed: number }> = {
    basic: { total: 0, completed: 0 },
    complementary: { total: 0, completed: 0 },
  };
  for (const { kind, isMarkedAsDone } of activities) {
    stats[kind].total += 1;
    if (isMarkedAsDone) stats[kind].completed += 1;
  }
  return stats;
}

/** Whether the minimum of a day is done. A day with nothing but extra effort has no minimum, and counts as done. */
export const isBasicTrainingFinished = (activities: readonly CountedStep[]) =>
  activities.length > 0 && activities.every(({ kind, isMarkedAsDone }) => kind !== 'basic' || isMarkedAsDone);
