import { useRef } from 'react';
import { deleteHomework } from '@/actions/activities/deleteHomework';
import { ACTIVITY_DRAFT_EVENTS, ACTIVITY_EVENTS } from '@/model/activities/activityEvents';
import type { Activity } from '@/model/records/activity';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import type { useCardLog } from './useCardLog';

/** Deletes an activity. If that fails, a notice says so. */
export function useRemoval(log: ReturnType<typeof useCardLog>) {
  const dispatch = useAppDispatch();
  const underWay = useRef(new Set<string>());
  return async (activity: Activity) => {
    // A second press does nothing while the first one's request runs.
    if (underWay.current.has(activity.id)) return;
    underWay.current.add(activity.id);
    const names = activity.isDraft
      ? { Mixpanel: ACTIVITY_DRAFT_EVENTS.Deleted, Intercom: 'Deleted homework draft' }
      : { Mixpanel: ACTIVITY_EVENTS.Deleted, Intercom: 'Deleted homework' };
    log(names, activity);
    try {
      await dispatch(deleteHomework(activity));
    } catch {
      dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
    } finally {
      underWay.current.delete(activity.id);
    }
  };
}
