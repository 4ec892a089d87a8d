import { useEffect, useRef } from 'react';
import { getFetchableDependencies } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import { hasRefreshError } from '@/data/resources/resourceStatus';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { isResolved } from './resourceSpecs';

/** Times of the failures that the user was told of: several gates that show one resource must tell only once. */
const told = new Set<string>();

/** Tells the user when a refresh fails: the old data stay on the screen, and would pass for new ones. */
export function useRefreshErrorNotice(resources: readonly (Resource | null | undefined)[]) {
  const dispatch = useAppDispatch();
  const before = useRef<Resource[]>([]);
  useEffect(() => {
    // A resource that is made of others may still show an old error. Only those that are fetched know when they failed.
    const fetched = getFetchableDependencies(resources.filter(isResolved));
    const failures = fetched
      .filter((resource) => hasRefreshError(before.current, [resource]))
      .map(({ lastFailedAt = '' }) => lastFailedAt);
    before.current = fetched;
    const news = failures.filter((at) => !told.has(at));
    if (news.length === 0) return;
    for (const at of news) told.add(at);
    dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
  });
}
