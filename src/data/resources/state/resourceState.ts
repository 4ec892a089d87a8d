export type ResourceStatus =
  'initial' | 'pending' | 'refreshing' | 'success' | 'waiting_dependency' | 'transient_error' | 'permanent_error';

/** One resource as its slice holds it. */
export interface ResourceState<Data = unknown> {
  status: ResourceStatus;
  data?: Data;
  /** Why the last fetch failed. If the status is "success" all the same, `data` are those of an earlier fetch. */
  lastFetchError?: unknown;
  /** ISO time of the last successful fetch. Data without one are stale: whoever asks next fetches them again. */
  lastUpdated?: string;
  /** ISO time of the last failed fetch, until one succeeds. */
  lastFailedAt?: string;
  /** The fetch in flight: only its actions count. */
  fetchId?: string;
}

export const initialResourceState = { status: 'initial' } as const satisfies ResourceState;

/** Whether its data can be shown. */
export const isReady = <State extends ResourceState>(state: State | undefined): state is State =>
  state?.status === 'success' || state?.status === 'refreshing';

/** Changes the data. Gives the same object if there are no data, or if `change` leaves them as they are. */
export function changeData<Data>(state: ResourceState<Data>, change: (data: Data) => Data): ResourceState<Data> {
  if (state.data === undefined) return state;
  const data = change(state.data);
  return data === state.data ? state : { ...state, data };
}

/** Marks the data as out of date. They stay until a new fetch succeeds. A fetch that is under way is ignored. */
export function makeStale<Data>(state: ResourceState<Data>): ResourceState<Data> {
  const { lastUpdated, lastFailedAt, ...kept } = withoutUnfinishedFetch(state);
  return kept.status === state.status && !lastUpdated && !lastFailedAt ? state : kept;
}

/**
 * Puts into the data what the user has just written to the service. A fetch that is under way may bring older data: it
 * is ignored, and the data are fetched again.
 */
export function writeData<Data>(state: ResourceState<Data>, change: (data: Data) => Data): ResourceState<Data> {
  const written = isReady(state) ? changeData(state, change) : state;
  const isOverdue = state.fetchId !== undefined && (written !== state || !isReady(state));
  return isOverdue ? makeStale(written) : written;
}

/** Of the saved resources, only those with the status "success" are loaded again, their data changed by `mapData`. */
export function resourcesTransformOut<Data>(
  state: ResourceState<Data>,
  mapData?: (data: Data) => Data,
): ResourceState<Data> | undefined {
  if (state.status !== 'success') return undefined;
  const { fetchId: _, ...resource } = state;
  return mapData ? changeData(resource, mapData) : resource;
}

/** Not during a refresh: with that status it would not be loaded again. The device keeps what was saved before. */
export const resourceCanBeSaved = (state: ResourceState | undefined) => state?.status !== 'refreshing';

/** Forgets a fetch that is under way. After a restart its reply never comes, and the resource would wait for ever. */
export function withoutUnfinishedFetch<State extends ResourceState>(state: State): State {
  const ended = { refreshing: 'success', pending: 'initial' } as const;
  const { fetchId, ...rest } = state;
  const status = state.status === 'refreshing' || state.status === 'pending' ? ended[state.status] : state.status;
  return fetchId === undefined && status === state.status ? state : ({ ...rest, status } as State);
}
