import type { ReactNode } from 'react';
import type { Resource } from '@/data/resources/Resource';
import { useRefreshableResourceAncestor } from './RefreshableResourceAncestor';
import { isResolved } from './resourceSpecs';
import { useRefreshErrorNotice } from './useRefreshErrorNotice';
import { useResources } from './useResources';

export type ResourceList = readonly (Resource | null | undefined)[];

interface Props {
  resources: ResourceList;
  check?(resources: ResourceList): boolean;
  renderLoading(): ReactNode;
  renderPermanentError(): ReactNode;
  renderSuccess(requestRefresh: () => void): ReactNode;
  /** Without it a failure that may pass looks like one for good. */
  renderRetry?(requestRetry: () => void): ReactNode;
  /** Without it a refresh hides the screen. */
  renderRefreshing?(requestRefresh: () => void): ReactNode;
}

/** The gate of older screens, which read their data themselves. New ones use `ResourceDependency`. */
export function DEPRECATED_ResourceDependency({ resources, check, ...views }: Props) {
  const resolved = resources.filter(isResolved);
  useRefreshableResourceAncestor(resolved);
  useRefreshErrorNotice(resolved);
  const { status, requestRefresh, requestRetry } = useResources({
    allResources: { resources, check: () => check?.(resources) ?? true },
  });

  switch (status) {
    case 'loading':
      return views.renderLoading();
    case 'success':
      return views.renderSuccess(requestRefresh);
    case 'refreshing':
      return views.renderRefreshing ? views.renderRefreshing(requestRefresh) : views.renderLoading();
    case 'transient_error':
      return views.renderRetry ? views.renderRetry(requestRetry) : views.renderPermanentError();
    case 'permanent_error':
      return views.renderPermanentError();
  }
}
