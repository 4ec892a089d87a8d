import { areObjectsShallowEqual } from '@/common/utils';
import type { Resource } from './Resource';
import { isReady, type ResourceStatus } from './state/resourceState';

/** Several resources together have the first of these statuses that any of them has. */
const decisive: ResourceStatus[] = [
  'permanent_error',
  'initial',
  'pending',
  'waiting_dependency',
  'transient_error',
  'refreshing',
];

export const getComputedStatus = (resources: readonly Resource[]): ResourceStatus =>
  decisive.find((status) => resources.some((resource) => resource.status === status)) ?? 'success';

export const areResourcesReadyToUse = (resources: readonly Resource[]) => resources.every(isReady);

export const isRefreshing = (resources: readonly Resource[]) =>
  ['pending', 'refreshing', 'waiting_dependency'].includes(getComputedStatus(resources));

/** Whether both stand for the same data, whenever and by whichever selector they were made. */
export const areResourcesEquivalent = (one: Resource, other: Resource) =>
  one === other || (one.config.name === other.config.name && areObjectsShallowEqual(one.params, other.params));

export const hasEquivalent = (resources: readonly Resource[], resource: Resource) =>
  resources.some((other) => areResourcesEquivalent(other, resource));

export const areAllResourcesEquivalent = (some: readonly Resource[], others: readonly Resource[]) =>
  some.every((resource) => hasEquivalent(others, resource)) &&
  others.every((resource) => hasEquivalent(some, resource));

/** Whether a refresh has just failed. The earlier data stay. */
export const hasRefreshError = (before: readonly Resource[], after: readonly Resource[]) =>
  after.some(
    (resource) =>
      resource.status === 'success' &&
      resource.lastFetchError !== undefined &&
      before.some((earlier) => earlier.status === 'refreshing' && areResourcesEquivalent(earlier, resource)),
  );
