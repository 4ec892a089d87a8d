import { partition } from 'es-toolkit';
import { getFetchableDependencies } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import {
  areAllResourcesEquivalent,
  areResourcesEquivalent,
  getComputedStatus,
  hasEquivalent,
  hasRefreshError,
} from '@/data/resources/resourceStatus';
import { isReady } from '@/data/resources/state/resourceState';
import { getResolvedResources, passesChecks, type ResourceSpecs } from './resourceSpecs';

/** What a gate knows of the data that its screen waits for, besides their status. Kept as long as the gate is there. */
export type DataCheck =
  | { status: 'unchecked' | 'success' | 'transient_error' | 'permanent_error' }
  | {
      status: 'first_check_failed';
      /** What failed the check, and is being fetched again. */
      checked: Resource[];
      retries: number;
      /** The fetch has ended, perhaps without changing anything. */
      isSettled?: boolean;
    };

export type GateStatus = 'loading' | 'refreshing' | 'success' | 'transient_error' | 'permanent_error';

interface Step {
  check: DataCheck;
  /** Resources that somebody has just come to see. To be fetched if stale, or if others may have changed them. */
  visit?: Resource[];
  /** To be fetched if stale. */
  fetch?: Resource[];
  /** To be fetched whatever their age. */
  refetch?: Resource[];
}

const maxRetries = 4;

export const startCheck = (specs: ResourceSpecs): DataCheck => ({
  status: passesChecks(specs) ? 'success' : 'unchecked',
});

/** What a gate has to do when it is drawn for the first time. */
export function checkFirst(check: DataCheck, specs: ResourceSpecs): Step {
  const resources = getResolvedResources(specs);
  const isUnfit = check.status !== 'success' && getComputedStatus(resources) === 'success';
  return isUnfit ? fail(check, resources, 0) : { check, visit: resources };
}

/** What a gate has to do at each later drawing. `before` are the resources at the previous drawing. */
export function checkAgain(check: DataCheck, specs: ResourceSpecs, before: Resource[], isSignedIn: boolean): Step {
  const resources = getResolvedResources(specs);
  const [known, added] = partition(resources, (resource) => hasEquivalent(before, resource));
  const missing = known.filter(
    (resource) =>
      resource.status === 'initial' ||
      // Signed out, the resource would only wait again, and each drawing would ask for it once more.
      (resource.status === 'waiting_dependency' && isSignedIn) ||
      wasMadeStale(resource, before),
  );
  return {
    ...advance(check, specs, resources, before),
    ...(added.length > 0 && { visit: added }),
    ...(missing.length > 0 && { fetch: missing }),
  };
}

/** Whether a resource became stale while it was shown: the user wrote into it, or switched roles. */
function wasMadeStale(resource: Resource, before: Resource[]) {
  if (before.includes(resource)) return false;
  const earlier = getFetchableDependencies(before);
  return getFetchableDependencies([resource]).some(
    (now) =>
      isReady(now) &&
      !now.lastUpdated &&
      earlier.some((one) => one.lastUpdated !== undefined && areResourcesEquivalent(one, now)),
  );
}

function advance(check: DataCheck, specs: ResourceSpecs, resources: Resource[], before: Resource[]): Step {
  const passes = passesChecks(specs);
  if (getComputedStatus(resources) !== 'success') {
    return { check: passes && check.status === 'unchecked' ? { status: 'success' } : check };
  }
  const statusBefore = getComputedStatus(before);
  switch (check.status) {
    case 'unchecked':
      return passes ? { check: { status: 'success' } } : fail(check, resources, 0);
    case 'first_check_failed':
      if (!check.isSettled && statusBefore !== 'refreshing' && statusBefore !== 'pending') return { check };
      if (passes) return { check: { status: 'success' } };
      if (hasRefreshError(before, resources)) return { check: { status: 'transient_error' } };
      return areAllResourcesEquivalent(resources, check.checked) || check.retries >= maxRetries
        ? { check: { status: 'permanent_error' } }
        : fail(check, resources, check.retries + 1);
    case 'transient_error':
      if (passes) return { check: { status: 'success' } };
      if (statusBefore === 'success' || hasRefreshError(before, resources)) return { check };
      return { check: { status: 'permanent_error' } };
    case 'success':
      return { check: passes ? check : { status: 'unchecked' } };
    case 'permanent_error':
      return { check };
  }
}

/** Data that fail the screen's check may be outdated: they are fetched again before the gate gives up. */
function fail(check: DataCheck, resources: Resource[], retries: number): Step {
  // The screen does not know yet which resources it needs, so there is nothing to judge.
  if (resources.length === 0) return { check };
  return { check: { status: 'first_check_failed', checked: resources, retries }, refetch: resources };
}

export function getGateStatus(check: DataCheck, specs: ResourceSpecs): GateStatus {
  const status = getComputedStatus(getResolvedResources(specs));
  if (status === 'permanent_error' || status === 'transient_error') return status;
  if (check.status === 'permanent_error' || check.status === 'transient_error') return check.status;
  const isShown = check.status === 'success' && passesChecks(specs);
  return isShown && (status === 'success' || status === 'refreshing') ? status : 'loading';
}
