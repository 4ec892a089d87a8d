import { getLegibleStartDate } from '@/common/dateUtils';
import { getListedActivities } from '@/data/selectors/myExams';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { isScheduled } from '@/model/activities/lifeCycle';
import { useAppSelector } from '@/store/hooks';
import { ActivityNotFoundErrorIndicator } from './delivery/ActivityNotFoundErrorIndicator';

/** In place of an activity that its student can't open: deleted is only what the school itself no longer has. */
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
