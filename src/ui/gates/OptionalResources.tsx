import { type ReactNode, useState } from 'react';
import type { Resource } from '@/data/resources/Resource';
import { Spinner } from '../feedback/Spinner';
import { useRefreshableResourceAncestor } from './RefreshableResourceAncestor';
import { useRefreshErrorNotice } from './useRefreshErrorNotice';
import { useResources } from './useResources';

/** Waits once for data that a screen can do without. When they fail it is drawn all the same, and the user is told. */
export function OptionalResources({ resources, children }: { resources: Resource[]; children: ReactNode }) {
  useRefreshableResourceAncestor(resources);
  const { status } = useResources({ resources });
  useRefreshErrorNotice(resources, status === 'transient_error' || status === 'permanent_error');
  const [isShown, setShown] = useState(false);
  if (status !== 'loading' && !isShown) setShown(true);
  return isShown ? children : <Spinner />;
}
