import { type ReactNode, useEffect, useState } from 'react';
import type { Resource } from '@/data/resources/Resource';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { Spinner } from '../feedback/Spinner';
import { useRefreshableResourceAncestor } from './RefreshableResourceAncestor';
import { useRefreshErrorNotice } from './useRefreshErrorNotice';
import { useResources } from './useResources';

/** In ms. The longest wait for the data: if the school does not answer, a fetch takes half a minute to fail. */
const patience = 5000;

/** Waits once for data that a screen can do without. If the fetch fails, the screen opens with a notice. */
export function OptionalResources({ resources, children }: { resources: Resource[]; children: ReactNode }) {
  const dispatch = useAppDispatch();
  useRefreshableResourceAncestor(resources);
  useRefreshErrorNotice(resources);
  const { status } = useResources({ resources });
  const hasFailed = status === 'transient_error' || status === 'permanent_error';
  const [isShown, setShown] = useState(false);
  if (status !== 'loading' && !isShown) setShown(true);
  useEffect(() => {
    const timer = setTimeout(() => setShown(true), patience);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    if (hasFailed) dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
  }, [hasFailed, dispatch]);
  return isShown ? children : <Spinner />;
}
