/*
 * Checks the order of the month groups, and that posts keep their given order inside a month.
 */
import type { PortfolioPost } from '@/model/records/materials';
import { groupAndSortPostsByMonthAndYear } from './groupAndSortPostsByMonthAndYear';

test('months come newest first across years, and posts without a date last', () => {
  // Each id is the position in this list. Post 1 stays before post 4, although its date is later.
  const posts = ['2023-12-20T12:00', '2024-01-15T12:00', null, '2023-12-31T23:59', '2024-01-01T00:00'].map(
    (date, index) => ({ id: String(index), happenedAt: date ? new Date(date) : undefined }) as PortfolioPost,
  );
  const groups = groupAndSortPostsByMonthAndYear(posts);
  expect(groups.map(({ groupLabel, portfolioPosts }) => [groupLabel, ...portfolioPosts.map(({ id }) => id)])).toEqual([
    ['2024-01', '1', '4'],
    ['2023-12', '0', '3'],
    ['', '2'],
  ]);
});
