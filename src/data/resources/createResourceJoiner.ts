/*
 * Builds resources that are not fetched but worked out from others. The selector combines the
 * statuses of the dependencies and then returns their error, the bare status or the result of
 * `join`. Two memos work together: `createSelector` makes a new resource when the user or a
 * dependency changes, and `joinOnce` keeps the data when only a status did. A join that throws
 * gives a 'permanent_error', and `reportJoin` decides whether to report it.
 */
import { createSelector, weakMapMemoize } from 'reselect';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import type { User } from '@/model/models/User';
import type { AppState } from '@/store/appReducer';
import { describeResource } from './describeResource';
import type { JoinedResource, Resource, ResourceSelector } from './Resource';
import { getComputedStatus } from './resourceStatus';
import { selectAll } from './selectAll';

/** Joins throw it for activities whose exercises left the chapters: it is expected and not reported. */
export const missingExercisesMessage = 'Um ou mais exercícios não foram encontrados';

/**
 * Keeps the places of the tuple, so the order of the selectors sets the types of the inputs of
 * `join`.
 */
type Selectors<Data extends readonly unknown[]> = { readonly [K in keyof Data]: ResourceSelector<Data[K]> };

/** Makes a resource from others. `join` gets their data and the user, and runs again only when one of these changes. */
export function createResourceJoiner<const Data extends readonly unknown[], Joined>(
  name: string,
  params: object,
  dependencySelectors: Selectors<Data>,
  join: (...inputs: [...Data, user: User]) => Joined,
): (state: AppState) => JoinedResource<Joined> {
  // Belongs to this one joiner: making the joiner anew starts without earlier results.
  const joinOnce = weakMapMemoize(join as (...inputs: unknown[]) => Joined);

  return createSelector(
    [(state: AppState) => state.user, selectAll(dependencySelectors)],
    (user, dependencies): JoinedResource<Joined> => {
      const status = getComputedStatus(dependencies);
      const joined = {
        status,
        params,
        config: { name },
        dependencies,
        __isResource: true,
        __fetchable: false,
      } as const;
      if (status === 'permanent_error' || status === 'transient_error') {
        // Taken from a dependency in that very status, not from one that merely kept the error of
        // a failed refresh.
        return { ...joined, lastFetchError: dependencies.find((one) => one.status === status)?.lastFetchError };
      }
      if (status !== 'success' && status !== 'refreshing') return joined;
      try {
        // The user goes last, and `createResourceListJoiner` relies on this when it splits the
        // inputs.
        const data = joinOnce(...dependencies.map((one) => one.data), user);
        const lastFetchError = dependencies.find((one) => one.lastFetchError !== undefined)?.lastFetchError;
        return { ...joined, data, lastFetchError };
      } catch (error) {
        reportJoin(error, joined);
        return { ...joined, status: 'permanent_error', lastFetchError: error };
      }
    },
  );
}

/** Like `createResourceJoiner`, for any number of resources of one kind. */
export const createResourceListJoiner = <Item, Joined>(
  name: string,
  params: object,
  dependencySelectors: readonly ResourceSelector<Item>[],
  join: (items: Item[], user: User) => Joined,
) =>
  createResourceJoiner(name, params, dependencySelectors, (...inputs) =>
    join(inputs.slice(0, -1) as Item[], inputs.at(-1) as User),
  );

function reportJoin(error: unknown, joined: Resource) {
  logError(error);
  // A thrown value that is not an `Error`, such as a text, is logged but not reported.
  if (!(error instanceof Error) || error.message === missingExercisesMessage) return;
  captureException(error, {
    tags: { location: 'resources/createResourceJoiner' },
    extra: {
      errorInfo: 'Error in join in createResourceJoiner',
      ...describeResource(joined),
      dependencies: joined.dependencies.map(describeResource),
    },
  });
}
