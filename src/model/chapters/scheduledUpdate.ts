import { now } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';

/** Looks for the chapter in the data of a feature flag, which lists the chapters that will be updated. */
export function checkIfChapterWillUpdate(chapterId: string) {
  return (data?: { chapter_ids?: unknown } | null) =>
    Array.isArray(data?.chapter_ids) && data.chapter_ids.includes(chapterId);
}

/** Whole days; negative once the date has passed. */
export function getDaysToUpdate(date?: Date | string | null) {
  return date ? dayjs(date).diff(now(), 'day') : 0;
}
