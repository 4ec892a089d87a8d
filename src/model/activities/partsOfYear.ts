import { now } from '@/common/dateUtils';
import type { Activity, StudentActivities } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';

/** `endDate` is not included. */
export type Days = Pick<SyllabusInterval, 'startDate' | 'endDate'>;

const day = 86_400_000;
const longAgo = 14 * day;

const within = (time: number, { startDate, endDate }: Days) =>
  new Date(Math.min(Math.max(time, startDate.getTime()), endDate.getTime()));

/** What a student's lists are about: all that has not ended long ago, and what is to come. Of a past year its last days. */
export const getLatestDays = (year: Days): Days => ({
  startDate: within(Math.min(now().getTime(), year.endDate.getTime()) - longAgo, year),
  endDate: year.endDate,
});

/** From the first start to the last end. Without a date an activity may be of any day. */
export const getOwnDays = (activities: Pick<Activity, 'startDate' | 'endDate'>[], year: Days): Days => {
  const starts = activities.map(({ startDate }) => startDate ?? year.startDate);
  const ends = activities.map(({ endDate }) => endDate ?? year.endDate);
  return {
    startDate: within(Math.min(...starts.map(Number)), year),
    endDate: within(Math.max(...ends.map(Number)), year),
  };
};

/** As the school is asked for them: the dates of activities are wall-clock time, which may be hours off. */
export const getAskedDays = ({ startDate, endDate }: Days, year: Days): Days => ({
  startDate: within(startDate.getTime() - day, year),
  endDate: within(endDate.getTime() + day, year),
});

export const isWholeYear = (days: Days, year: Days) => days.startDate <= year.startDate && days.endDate >= year.endDate;

/**
 * What is held and missing in a reply for these days is gone, if it begins in them: what only touches them may be a long
 * homework that still runs. A reply for the whole year misses nothing.
 */
export function findGone(held: Activity[], received: Activity[], days: Days, year: Days): string[] {
  const receivedIds = new Set(received.map(({ id }) => id));
  const isOfDays = ({ startDate }: Activity) => startDate && startDate >= days.startDate && startDate < days.endDate;
  return held
    .filter((one) => !receivedIds.has(one.id) && (isWholeYear(days, year) || isOfDays(one)))
    .map(({ id }) => id);
}

/** What a reply brings comes over what is held, also beyond the days that it was asked for. */
export function layOver(held: Activity[], received: Activity[], goneIds: string[] = []): Activity[] {
  const replaced = new Set([...received.map(({ id }) => id), ...goneIds]);
  return [...received, ...held.filter(({ id }) => !replaced.has(id))];
}

/** The part of a reply that is about these activities, with all that came along. */
export function pickActivities(list: StudentActivities, isWanted: (activityId: string) => boolean): StudentActivities {
  const { embedded, goneIds, isWhole } = list;
  return Object.assign(
    list.filter(({ id }) => isWanted(id)),
    {
      isWhole,
      goneIds: goneIds?.filter(isWanted),
      embedded: {
        answers: embedded?.answers?.filter(({ activityId }) => isWanted(activityId)),
        feedbacks: embedded?.feedbacks?.filter(({ homeworkId }) => isWanted(homeworkId)),
        handedInActivityIds: embedded?.handedInActivityIds?.filter(isWanted),
      },
    },
  );
}
