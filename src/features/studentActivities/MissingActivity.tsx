import { getLegibleStartDate } from '@/common/dateUtils';
import { getListedActivities } from '@/data/selectors/myExams';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { isScheduled } from '@/model/activities/lifeCycle';
import { useAppSelector } from '@/store/hooks';
import { ActivityNotFoundErrorIndicator } from './delivery/ActivityNotFoundErrorIndicator';

/** Shown for an activity that can't be opened. It is called deleted only if none of the fetched lists has it. */
export function MissingActivity({ activityId, onLeave }: { activityId: string; onLeave(): void }) {
  const listed = useAppSelector((state) => getListedActivities(state).find(({ id }) => id === activityId));
  if (!listed) return <ActivityNotFoundErrorIndicator onExitButtonPress={onLeave} />;
  const { startDate } = listed;
  const texts = startDate &&
    isScheduled(listed) && {
      titleText: 'Esta atividade ainda não começou',
      helperText: getLegibleStartDate(startDate),
    };
  return <EscapablePermanentErrorComponent {...texts} buttonType="back" onEscape={onLeave} />;
}
