import { flushPromises } from '@/common/promiseUtils';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import type { User } from '@/model/models/User';
import { uuid } from '@/platform/random';
import { type Dispatch, forTheWholeRun, type GetState } from '@/store/deferredActions';
import { describeResource } from './describeResource';
import type { Resource, WrappedResource } from './Resource';
import { areResourcesEquivalent, areResourcesReadyToUse, hasEquivalent } from './resourceStatus';
import { BoxedResourceException } from './state/BoxedResourceException';
import { type ResourceAction, resourceActions } from './state/resourceReducer';

interface Fetch {
  resource: WrappedResource;
  /** Whether the store still waits for its outcome: a logout or a clean-up forgets what is under way. */
  isAwaited(): boolean;
  done: Promise<unknown>;
}

const fetches = new Set<Fetch>();

/**
 * When a fetch ended with the error. A screen that hides while its data refresh asks anew as it comes back: without a
 * pause it would ask a failing school for ever.
 */
const failedAt = new WeakMap<object, number>();
const pauseMs = 10_000;
const markFailure = (error: unknown) => failedAt.set(Object(error), Date.now());

/** Fetches what is missing or stale of the resources and of all that they depend on. */
export const fetchResources = (
  resources: readonly Resource[],
  dispatch: Dispatch,
  user: User,
  { force = false } = {},
): Promise<void> => {
  const due = getFetchableDependencies(resources).filter((resource) => isDue(resource, force));
  if (due.length === 0) return Promise.resolve();
  // A fetch may outlive the session of its caller: the reducers decide whether its outcome still counts.
  return dispatch(
    forTheWholeRun(async (dispatch, getState) => {
      await Promise.all(due.map((resource) => joinOrStart(resource, user, dispatch, getState)));
    }),
  );
};

/** Depth first, each resource before its dependencies, and each once. */
export function getFetchableDependencies(resources: readonly Resource[]): WrappedResource[] {
  const visited: Resource[] = [];
  const visit = (resource: Resource) => {
    if (hasEquivalent(visited, resource)) return;
    visited.push(resource);
    resource.dependencies.forEach(visit);
  };
  resources.forEach(visit);
  return visited.filter((resource) => resource.__fetchable);
}

function isDue(resource: WrappedResource, force: boolean): boolean {
  if (resource.status === 'pending' || resource.status === 'refreshing') return false;
  if (!areResourcesReadyToUse(resource.dependencies)) return false;
  return force || !(isFresh(resource) || hasJustFailed(resource));
}

/** Only what has data can wait. */
function hasJustFailed({ lastFetchError, status }: WrappedResource): boolean {
  const age = Date.now() - (failedAt.get(Object(lastFetchError)) ?? 0);
  return status === 'success' && age >= 0 && age < pauseMs;
}

function isFresh({ config: { maxAge }, dependencies, lastUpdated, status }: WrappedResource): boolean {
  if (!maxAge || !lastUpdated || status === 'transient_error') return false;
  const age = Date.now() - Date.parse(lastUpdated);
  // A time ahead of the clock was written while the device had a wrong date.
  return age >= 0 && age < maxAge && dependencies.every((one) => one.lastUpdated && one.lastUpdated <= lastUpdated);
}

function joinOrStart(resource: WrappedResource, user: User, dispatch: Dispatch, getState: GetState): Promise<unknown> {
  for (const fetch of fetches) {
    if (areResourcesEquivalent(fetch.resource, resource) && fetch.isAwaited()) return fetch.done;
  }
  const { config, dependencies, params } = resource;
  const isSessionOpen = watchSession(dispatch);
  const fetchId = uuid();
  let isRequested = false;

  const run = async () => {
    // All who ask in this turn of the script find the fetch before anything is dispatched.
    await flushPromises();
    if (!isSessionOpen()) return;
    const dependencyData = dependencies.map(({ data }) => data);
    if (config.useCustomActions) {
      await dispatch(config.getter(user, params, dependencyData, resource));
      markFailure(resource.selectState(getState())?.lastFetchError);
      return;
    }
    isRequested = true;
    await recordFetch(resource, { user, fetchId }, dispatch, () =>
      config.getter(user, params, dependencyData, resource),
    );
  };

  const fetch: Fetch = {
    resource,
    isAwaited: () => (isRequested ? resource.selectState(getState())?.fetchId === fetchId : isSessionOpen()),
    done: run().finally(() => fetches.delete(fetch)),
  };
  fetches.add(fetch);
  return fetch.done;
}

/** The store runs nothing more for a session that has ended. */
const watchSession = (dispatch: Dispatch) =>
  dispatch((dispatchInSession) => () => {
    let isOpen = false;
    dispatchInSession(() => {
      isOpen = true;
    });
    return isOpen;
  });

async function recordFetch(
  resource: WrappedResource,
  fetch: { user: User; fetchId: string },
  dispatch: Dispatch,
  get: () => Promise<unknown>,
) {
  const types = resourceActions(resource.config.name);
  const tell = (type: keyof typeof types, outcome?: { data: unknown } | { error: unknown }) =>
    dispatch({ type: types[type], params: resource.params, ...fetch, ...outcome } as ResourceAction);

  try {
    tell('fetchRequest');
    tell('fetchSuccess', { data: await get() });
  } catch (thrown) {
    const { type, error } = thrown instanceof BoxedResourceException ? thrown : { type: undefined, error: thrown };
    logError(error);
    markFailure(error);
    if (type === 'dependency_not_ready') {
      tell('waitingDependency');
    } else if (type === 'transient_error') {
      tell('fetchError', { error });
    } else {
      const extra = { ...describeResource(resource), errorType: type };
      captureException(error, { tags: { location: 'resources/actualFetchResource' }, extra });
      tell('parseError', { error });
    }
  }
}
