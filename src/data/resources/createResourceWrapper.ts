import { createSelector } from 'reselect';
import type { AppState } from '@/store/appReducer';
import type { Resource, ResourceSelector, WrappedResource } from './Resource';
import { resourceConfigs } from './resourceConfigs';
import { getComputedStatus } from './resourceStatus';
import { selectAll } from './selectAll';
import type { ResourceState, ResourceStatus } from './state/resourceState';
import type { DataOf, ParamsOf, ResourceName } from './state/resourceTable';

type Stored<Data> = Partial<ResourceState<Data>> & Pick<WrappedResource, 'progress'>;

/** Makes a resource that can be fetched. `selectState` finds what the store holds of it so far. */
export function createResourceWrapper<N extends ResourceName>(
  name: N,
  params: ParamsOf<N>,
  selectState: (state: AppState) => Stored<DataOf<N>> | undefined,
  dependencySelectors: readonly ResourceSelector[] = [],
): (state: AppState) => WrappedResource<DataOf<N>> {
  return createSelector(
    [selectState, selectAll(dependencySelectors)],
    (stored, dependencies): WrappedResource<DataOf<N>> => ({
      ...stored,
      status: stored?.status && stored.status !== 'initial' ? stored.status : getInitialStatus(dependencies),
      params,
      config: resourceConfigs[name],
      dependencies,
      selectState,
      __isResource: true,
      __fetchable: true,
    }),
  );
}

/** The status before the first fetch: the resource waits or has failed as its dependencies do. */
function getInitialStatus(dependencies: readonly Resource[]): ResourceStatus {
  const status = getComputedStatus(dependencies);
  if (status === 'success' || status === 'refreshing') return 'initial';
  return status === 'transient_error' || status === 'permanent_error' ? status : 'waiting_dependency';
}
