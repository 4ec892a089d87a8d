import { useState } from 'react';
import type { Activity } from '@/model/records/activity';
import { HomeworkIntendedSituationChangeModal, RescheduleHomeworkModal } from '@/ui/activities/activitySheets';

/** The sheet with an activity's dates, and the question that may follow it. */
export function useRescheduling() {
  const [activity, setActivity] = useState<Activity | null>(null);
  const [open, setOpen] = useState<'dates' | 'situation' | null>(null);
  const close = () => setOpen(null);
  return {
    reschedule(chosen: Activity) {
      setActivity(chosen);
      setOpen('dates');
    },
    sheets: (
      <>
        <RescheduleHomeworkModal
          activity={activity}
          onHide={close}
          showIntendedSituationChangerModal={() => setOpen((present) => present ?? 'situation')}
          visible={open === 'dates'}
        />
        <HomeworkIntendedSituationChangeModal activity={activity} onHide={close} visible={open === 'situation'} />
      </>
    ),
  };
}
