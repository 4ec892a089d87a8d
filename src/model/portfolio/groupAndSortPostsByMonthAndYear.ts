import { groupBy, orderBy } from 'es-toolkit';
import { dayjs } from '@/common/dayjs';
import type { PortfolioPost } from '@/model/records/materials';

interface MonthOfPosts {
  /** "2026-05"; empty for posts that the school sent without a date. */
  groupLabel: string;
  portfolioPosts: PortfolioPost[];
}

const getMonth = ({ happenedAt }: { happenedAt?: Date }) => (happenedAt ? dayjs(happenedAt).format('YYYY-MM') : '');

/** The newest month first. Inside a month the posts keep their order. */
export const groupAndSortPostsByMonthAndYear = (posts: readonly PortfolioPost[]): MonthOfPosts[] =>
  orderBy(
    Object.entries(groupBy(posts, getMonth)).map(([groupLabel, portfolioPosts]) => ({ groupLabel, portfolioPosts })),
    ['groupLabel'],
    ['desc'],
  );
