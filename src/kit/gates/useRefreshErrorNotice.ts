import { useEffect, useRef } from 'react';
import { getFetchableDependencies } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import { hasRefreshError } from '@/data/resources/resourceStatus';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { isResolved } from './resourceSpecs';

/** When the failures were that the user knows of: several gates show the same resource. */
const told = new Set<string>();

/** The data stay when their refresh fails, so the user is told. */
export function useRefreshErrorNotice(resources: readonly (Resource | null | undefined)[]) {
  const dispatch = useAppDispatch();
  const before = useRef<Resource[]>([]);
  useEffect(() => {
    // A joined resource also shows an error of yesterday: only those that were fetched know theirs.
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
