import { getRunTime } from '@/common/getTick';
import type { Activity } from '@/model/records/activity';
import { ageActivity } from './ageActivity';
import { completeActivity } from './completeActivity';
import { makeActivity } from './fixtures';

const day = 86_400;
const counted = { secondsToStartDate: 0, secondsToEndDate: day, accessConfiguration: 'full_access' } as const;

test.each<[what: string, daysSince: number, saved: Partial<Activity>, present: Partial<Activity>]>([
  [
    'goes on',
    0.25,
    {},
    { secondsToEndDate: 0.75 * day, hasExceededDeadline: false, accessConfiguration: 'full_access' },
  ],
  [
    'is over, without solutions',
    4,
    {},
    { secondsToEndDate: 0, hasExceededDeadline: true, accessConfiguration: 'answers_only' },
  ],
  [
    'keeps the solutions that the school has opened',
    4,
    { secondsToEndDate: 0, hasExceededDeadline: true },
    { accessConfiguration: 'full_access' },
  ],
  [
    'opens no questions that nobody may see',
    4,
    { accessConfiguration: 'no_access' },
    { accessConfiguration: 'no_access' },
  ],
  ['never ends without an end', 4, { secondsToEndDate: null }, { secondsToEndDate: null, hasExceededDeadline: false }],
  ['stands when the date was set back', -4, {}, { secondsToEndDate: day, hasExceededDeadline: false }],
  ['begins as homework', 0.5, { secondsToStartDate: day / 4 }, { secondsToStartDate: 0 }],
  ['does not begin as an exam', 0.5, { type: 'exam', secondsToStartDate: day / 4 }, { secondsToStartDate: day / 4 }],
  ['stands when an older version saved it', 4, { countedAt: undefined }, { secondsToEndDate: day }],
])('an activity of the last run %s', (_, daysSince, saved, present) => {
  const countedAt = new Date(getRunTime() - daysSince * day * 1000);
  const activity = completeActivity(makeActivity({ ...counted, countedAt, ...saved }));
  const aged = ageActivity(activity);
  expect(aged).toMatchObject(present);
  // Once brought up to date, an activity doesn't age by the same days again.
  expect(ageActivity(aged)).toEqual(aged);
});
