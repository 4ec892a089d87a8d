import { makeActivity } from './fixtures';
import { defaultFilterKey, getFilteredActivitiesGivenFilterKey } from './homeworkFilters';

const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 60 * 60 * 1000);

it('keeps what ended lately, or everything', () => {
  const [open, recent, old] = [-1, 1, 62].map((days) => makeActivity({ id: `${days}`, endDate: daysAgo(days) }));
  const activities = Object.freeze({ open, recent, old } as Record<string, ReturnType<typeof makeActivity>>);
  expect(getFilteredActivitiesGivenFilterKey(activities, defaultFilterKey)).toEqual({ 1: recent });
  for (const key of ['wholeYear', 'unknown', undefined]) {
    expect(getFilteredActivitiesGivenFilterKey(activities, key)).toBe(activities);
  }
});
