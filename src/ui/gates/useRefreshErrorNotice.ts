import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { getFetchableDependencies } from '@/data/resources/fetchResources';
import { outage } from '@/data/resources/outage';
import type { Resource } from '@/data/resources/Resource';
import { hasRefreshError } from '@/data/resources/resourceStatus';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { NotificationVisibilityContext } from '../contexts/NotificationVisibilityContext';

const notice = 'Erro ao atualizar os dados.';

/** When the latest failure was that the user knows of: several gates show the same resource. */
let toldUntil = '';

/** The data stay when their refresh fails, so the user is told; also of a screen that is drawn without some of them. */
export function useRefreshErrorNotice(resources: Resource[], isIncomplete = false) {
  const dispatch = useAppDispatch();
  const { hiddenNotificationsMessages } = useContext(NotificationVisibilityContext);
  const before = useRef<Resource[]>([]);
  const tell = useEffectEvent(() => {
    // Nobody would see it over an exam: it stays news for the next screen.
    if (hiddenNotificationsMessages.has(notice) || !outage.tell()) return;
    dispatch(triggerNotification(notice, 'error'));
  });

  useEffect(() => {
    // A joined resource also shows an error of yesterday: only those that were fetched know theirs.
    const fetched = getFetchableDependencies(resources);
    const failures = fetched
      .filter((resource) => hasRefreshError(before.current, [resource]))
      .map(({ lastFailedAt = '' }) => lastFailedAt);
    before.current = fetched;
    const latest = failures.sort().at(-1);
    if (!latest || latest <= toldUntil) return;
    toldUntil = latest;
    tell();
  });
  useEffect(() => {
    if (isIncomplete) tell();
  }, [isIncomplete]);
}
