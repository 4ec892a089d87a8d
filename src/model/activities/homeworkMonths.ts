import { meanBy, orderBy } from 'es-toolkit';
import { now } from '@/common/dateUtils';
import type { Activity } from '@/model/records/activity';
import { didStudentDeliverActivity, getAverageActivityDeliveryRate } from './deliveries';
import { groupHomeworksByMonth } from './sections';

export const sortLatestFirst = <A extends Activity>(homeworks: readonly A[]): A[] =>
  orderBy(homeworks, [({ endDate }) => endDate?.getTime(), ({ startDate }) => startDate?.getTime()], ['desc', 'desc']);

/** The figures above the homework of a class or a student. What has no end date is in no month, and not counted. */
export function getHomeworkFigures(homeworks: readonly Activity[], membershipId?: string) {
  const dated = homeworks.filter(({ endDate }) => endDate);
  const finished = dated.filter(({ hasExceededDeadline }) => hasExceededDeadline);
  return {
    homeworkCount: dated.length,
    finishedHomeworkCount: finished.length,
    /** From 0 to 1, and 0 while nothing has ended. */
    deliveryAverage: membershipId
      ? meanBy(finished, (homework) => Number(didStudentDeliverActivity(homework, membershipId))) || 0
      : getAverageActivityDeliveryRate(finished),
  };
}

/** The sections of a list by month, the latest first. The headers of empty ones can't be pressed. */
export const getMonthSections = <A extends Activity>(homeworks: readonly A[], membershipId?: string) =>
  Object.entries(groupHomeworksByMonth(homeworks))
    .map(([key, ofMonth]) => ({
      key,
      monthNumber: Number(key),
      disabled: ofMonth.length === 0,
      data: sortLatestFirst(ofMonth),
      ...getHomeworkFigures(ofMonth, membershipId),
    }))
    .reverse();

/** The keys of this month and the one before it; in January only that of January. */
export function getRecentMonthKeys() {
  const month = now().getMonth() + 1;
  return [month, month - 1].filter(Boolean).map(String);
}
