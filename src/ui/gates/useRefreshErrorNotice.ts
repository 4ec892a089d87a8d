import { useEffect, useRef } from 'react';
import type { Resource } from '@/data/resources/Resource';
import { hasRefreshError } from '@/data/resources/resourceStatus';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** Several gates show the same resource: its failure is told once. */
const toldErrors = new WeakSet<object>();

const isNew = ({ lastFetchError }: Resource) =>
  typeof lastFetchError === 'object' && lastFetchError !== null && !toldErrors.has(lastFetchError);

/** The data stay when their refresh fails, so the user is told. */
export function useRefreshErrorNotice(resources: Resource[]) {
  const dispatch = useAppDispatch();
  const before = useRef(resources);
  useEffect(() => {
    const failed = resources.filter((resource) => isNew(resource) && hasRefreshError(before.current, [resource]));
    before.current = resources;
    if (failed.length === 0) return;
    for (const { lastFetchError } of failed) toldErrors.add(Object(lastFetchError));
    dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
  });
}
