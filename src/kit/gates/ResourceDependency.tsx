import { type ReactNode, useContext } from 'react';
import { isTransientNetworkError } from '@/common/utils';
import { getComputedStatus } from '@/data/resources/resourceStatus';
import { NavigatorContext } from '../contexts/NavigatorContext';
import {
  type GateViews,
  getLoadingComponent,
  getPermanentErrorComponent,
  getTransientErrorComponent,
} from './gateViews';
import { useRefreshableResourceAncestor } from './RefreshableResourceAncestor';
import { type FetchedData, getResolvedResources, type ResourceSpecs } from './resourceSpecs';
import { useRefreshErrorNotice } from './useRefreshErrorNotice';
import { useResources } from './useResources';

export type Refresh = { isRefreshing: boolean; requestRefresh(): void };

type Props<Specs extends ResourceSpecs> = GateViews & {
  resources: Specs;
  /** Draws the screen. The data of each resource have the name that `resources` gives it. */
  children(data: FetchedData<Specs> & Refresh): ReactNode;
};

/** Holds a screen back until its data are there. A refresh does not hide the screen. */
export function ResourceDependency<const Specs extends ResourceSpecs>({
  resources: specs,
  children,
  ...given
}: Props<Specs>) {
  const navigator = useContext(NavigatorContext);
  const views = { ...given, onLeave: given.onLeave ?? (() => navigator?.pop()) };
  const resources = getResolvedResources(specs);
  useRefreshableResourceAncestor(resources);
  useRefreshErrorNotice(resources);
  const gate = useResources(specs);

  switch (gate.status) {
    case 'loading':
      return getLoadingComponent(views);
    case 'transient_error': {
      const isNetworkError = resources.some(({ lastFetchError }) => isTransientNetworkError(lastFetchError));
      return getTransientErrorComponent(views, { isNetworkError, requestRetry: gate.requestRetry });
    }
    case 'permanent_error':
      return getPermanentErrorComponent(views, getComputedStatus(resources) === 'success');
    case 'success':
    case 'refreshing':
      return children({
        ...gate.fetchedData,
        isRefreshing: gate.status === 'refreshing',
        requestRefresh: gate.requestRefresh,
      });
  }
}
