import { requireRecord } from '@/common/invariant';
import type { ActivityChange } from '@/model/activities/activityChange';
import type { Part, SharedThing } from './SharedThing';

const title = 'Prova: a água';

/** One device changes the start of an activity, another one its end. A colleague chooses home or classroom for it. */
export const sharedActivity: SharedThing<'activity'> = {
  kind: 'activity',
  usernames: ['caio', 'rosa'],
  paths: ['/report', '/reschedule', '/change-intended-situation'],
  open({ school: { state } }) {
    const exam = requireRecord(
      state.activities.find((one) => one.title === title),
      'There is no such exam',
    );
    Object.assign(exam, {
      start_date: '2026-05-01T07:00:00',
      end_date: '2026-07-01T07:00:00',
      intended_situation: 'home',
    });
    const onSomeDay = (field: 'startDate' | 'endDate', month: string, read: () => string): Part<ActivityChange> => ({
      choose({ below }) {
        const value = `2026-${month}-${10 + below(20)}T07:00:00`;
        return { value, steps: [{ field, value }] };
      },
      read,
    });
    const parts: Part<ActivityChange>[] = [
      onSomeDay('startDate', '05', () => `${exam.start_date}`),
      onSomeDay('endDate', '07', () => `${exam.end_date}`),
      {
        choose({ pick }) {
          const value = pick(['home', 'classroom'] as const);
          return { value, steps: [{ field: 'intendedSituation', value }] };
        },
        read: () => `${exam.intended_situation}`,
      },
    ];
    return { id: exam.id, parts };
  },
};
