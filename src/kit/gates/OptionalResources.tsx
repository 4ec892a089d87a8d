import { type ReactNode, useEffect, useState } from 'react';
import type { Resource } from '@/data/resources/Resource';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { Spinner } from '../feedback/Spinner';
import { useRefreshableResourceAncestor } from './RefreshableResourceAncestor';
import { useRefreshErrorNotice } from './useRefreshErrorNotice';
import { useResources } from './useResources';

/** In ms. A school that is silent takes half a minute to fail. */
const patience = 5000;

/** Waits once for data that a screen can do without. When they fail it is drawn all the same, and the user is told. */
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
