import { useRef } from 'react';
import { prematurelyEndActivity } from '@/actions/activities/activityChanges';
import { deleteHomework } from '@/actions/activities/deleteHomework';
import { ACTIVITY_DRAFT_EVENTS, ACTIVITY_EVENTS } from '@/model/activities/activityEvents';
import type { Activity } from '@/model/records/activity';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import type { useCardLog } from './useCardLog';

/** Takes an activity from its class, for good or with what has been answered. */
export function useRemoval(log: ReturnType<typeof useCardLog>) {
  const dispatch = useAppDispatch();
  const underWay = useRef(new Set<string>());
  /** A second press does nothing while the first one's request runs. */
  async function once({ id }: Activity, work: () => Promise<unknown>) {
    if (underWay.current.has(id)) return;
    underWay.current.add(id);
    await work().finally(() => underWay.current.delete(id));
  }
  return {
    end: (activity: Activity) =>
      once(activity, async () => {
        log({ Mixpanel: ACTIVITY_EVENTS.EndedPrematurely, Intercom: 'Ended homework' }, activity);
        // It tells of a failure itself.
        const ended = await dispatch(prematurelyEndActivity(activity));
        if (ended) dispatch(triggerNotification('A atividade foi encerrada com sucesso', 'info'));
      }),
    remove: (activity: Activity) =>
      once(activity, async () => {
        const names = activity.isDraft
          ? { Mixpanel: ACTIVITY_DRAFT_EVENTS.Deleted, Intercom: 'Deleted homework draft' }
          : { Mixpanel: ACTIVITY_EVENTS.Deleted, Intercom: 'Deleted homework' };
        log(names, activity);
        try {
          await dispatch(deleteHomework(activity));
        } catch {
          dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
        }
      }),
  };
}
