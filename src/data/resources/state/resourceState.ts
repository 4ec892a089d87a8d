export type ResourceStatus =
  'initial' | 'pending' | 'refreshing' | 'success' | 'waiting_dependency' | 'transient_error' | 'permanent_error';

/** One resource as its slice holds it. */
export interface ResourceState<Data = unknown> {
  status: ResourceStatus;
  data?: Data;
  /** Beside the data of a "success": the refresh failed. */
  lastFetchError?: unknown;
  /** ISO time of the last successful fetch. Data without one are stale: whoever asks next fetches them again. */
  lastUpdated?: string;
  /** ISO time of the last failed fetch, until one succeeds. */
  lastFailedAt?: string;
  /** The fetch in flight: only its actions count. */
  fetchId?: string;
}

export const initialResourceState = { status: 'initial' } as const satisfies ResourceState;

/** Its data can be shown. */
export const isReady = <State extends ResourceState>(state: State | undefined): state is State =>
  state?.status === 'success' || state?.status === 'refreshing';

/** The resource with changed data; itself when it has none, or when the change gives the same. */
export function changeData<Data>(state: ResourceState<Data>, change: (data: Data) => Data): ResourceState<Data> {
  if (state.data === undefined) return state;
  const data = change(state.data);
  return data === state.data ? state : { ...state, data };
}

/** What was fetched no longer holds, and a reply under way counts no more. The data stay until the next one. */
export function makeStale<Data>(state: ResourceState<Data>): ResourceState<Data> {
  const { lastUpdated, lastFailedAt, ...kept } = withoutUnfinishedFetch(state);
  return kept.status === state.status && !lastUpdated && !lastFailedAt ? state : kept;
}

/**
 * Puts into the data what the user has just written to the service. A reply under way may not know it yet, so it counts
 * no more: a first fetch begins again, and a list that is there is fetched again.
 */
export function writeData<Data>(state: ResourceState<Data>, change: (data: Data) => Data): ResourceState<Data> {
  const written = isReady(state) ? changeData(state, change) : state;
  const isOverdue = state.fetchId !== undefined && (written !== state || !isReady(state));
  return isOverdue ? makeStale(written) : written;
}

/** Only "success" comes back from storage, its data mapped when a mapping is given. */
export function resourcesTransformOut<Data>(
  state: ResourceState<Data>,
  mapData?: (data: Data) => Data,
): ResourceState<Data> | undefined {
  if (state.status !== 'success') return undefined;
  const { fetchId: _, ...resource } = state;
  return mapData ? changeData(resource, mapData) : resource;
}

/** While a refresh runs the file keeps what was saved last. */
export const resourceCanBeSaved = (state: ResourceState | undefined) => state?.status !== 'refreshing';

/** A fetch ended with the run that started it: without this its resource could never be fetched again. */
export function withoutUnfinishedFetch<State extends ResourceState>(state: State): State {
  const ended = { refreshing: 'success', pending: 'initial' } as const;
  const { fetchId, ...rest } = state;
  const status = state.status === 'refreshing' || state.status === 'pending' ? ended[state.status] : state.status;
  return fetchId === undefined && status === state.status ? state : ({ ...rest, status } as State);
}
