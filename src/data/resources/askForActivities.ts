import { platformUrl } from '@/common/addresses';
import { query } from '@/data/network/address';
import { type Days, findGone, getAskedDays, getLatestDays, isWholeYear } from '@/model/activities/partsOfYear';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { asSent, fields, optional } from '@/model/adapters/readers';
import { readStudentWork } from '@/model/adapters/studentWorkAdapter';
import type { User } from '@/model/models/User';
import type { Activity, StudentActivities } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { intervalQuery } from './configs/intervalQuery';
import { xhrGetter } from './xhrGetter';

interface Part {
  syllabusInterval: SyllabusInterval;
  days: Days;
}

const createGetter = (timeout: number) =>
  xhrGetter({
    timeout,
    url: ({ days, syllabusInterval }: Part) =>
      `${platformUrl}/activities/for-me` +
      query({ ...intervalQuery(getAskedDays(days, syllabusInterval)), include_future_activities: true }),
    transform: readStudentActivities,
  });
/** Brings a student's activities of some days, and says nothing of the others. */
export const askForDays = createGetter(30_000);
/** By the end of a year they are 4 MB, and a slow line needs all the time that there is. */
const askForYear = createGetter(120_000);

function readStudentActivities(reply: unknown): StudentActivities {
  const read = fields(reply);
  const embedded = read('_embedded', optional(asSent<Record<string, unknown>>)) ?? {};
  const activities = read('results', (results) =>
    activitiesAdapter.fromRemote({
      activities: results,
      scoringInfo: embedded.scoring_info,
      activityStatus: embedded.activity_status,
    }),
  );
  return Object.assign(activities, { embedded: readStudentWork(embedded) });
}

const ask = async (get: typeof askForDays, user: User, part: Part, held: Activity[]): Promise<StudentActivities> => {
  const list = await get(user, part);
  const { days, syllabusInterval } = part;
  return Object.assign(list, {
    goneIds: findGone(held, list, days, syllabusInterval),
    isWhole: isWholeYear(days, syllabusInterval),
  });
};

export const askForWholeYear = (user: User, syllabusInterval: SyllabusInterval, held: Activity[] = []) =>
  ask(askForYear, user, { syllabusInterval, days: syllabusInterval }, held);

export const askForLatest = (user: User, syllabusInterval: SyllabusInterval, held: Activity[] = []) =>
  ask(askForDays, user, { syllabusInterval, days: getLatestDays(syllabusInterval) }, held);
