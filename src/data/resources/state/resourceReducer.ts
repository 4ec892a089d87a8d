import { changeEntries, changeEntry } from '@/common/changes';
import type { User } from '@/model/models/User';
import { initialResourceState, isReady, makeStale, type ResourceState } from './resourceState';
import type { DataOf, ParamsOf, ResourceName } from './resourceTable';

type Typed<N extends ResourceName, Suffix extends string, Extra = unknown> = {
  type: `${Uppercase<N>}_${Suffix}`;
  params: ParamsOf<N>;
  /** Whom the fetch ran for; absent when nobody was signed in. */
  user?: User | null;
  fetchId: string;
} & Extra;

type ActionsOf<N extends ResourceName> =
  | Typed<N, 'FETCH_REQUEST'>
  | Typed<N, 'FETCH_SUCCESS', { data: DataOf<N> }>
  | Typed<N, 'FETCH_ERROR', { error: unknown }>
  | Typed<N, 'PARSE_ERROR', { error: unknown }>
  | Typed<N, 'WAITING_DEPENDENCY'>;

/** What the fetch of a resource tells the store. */
export type ResourceAction<N extends ResourceName = ResourceName> = { [K in N]: ActionsOf<K> }[N];

const upperCase = <T extends string>(text: T) => text.toUpperCase() as Uppercase<T>;

export const resourceActions = <N extends ResourceName>(name: N) => ({
  fetchRequest: `${upperCase(name)}_FETCH_REQUEST` as const,
  fetchSuccess: `${upperCase(name)}_FETCH_SUCCESS` as const,
  fetchError: `${upperCase(name)}_FETCH_ERROR` as const,
  parseError: `${upperCase(name)}_PARSE_ERROR` as const,
  waitingDependency: `${upperCase(name)}_WAITING_DEPENDENCY` as const,
});

const suffix = /_(FETCH_REQUEST|FETCH_SUCCESS|FETCH_ERROR|PARSE_ERROR|WAITING_DEPENDENCY)$/;

export const isResourceAction = <N extends ResourceName>(
  name: N,
  action: { type: string },
): action is ResourceAction<N> => suffix.test(action.type) && action.type.replace(suffix, '') === upperCase(name);

/** A switch of roles makes all data stale: the services answer each role of a person differently. */
const isRoleSwitch = (action: { type: string }) => action.type === 'USER_ACTIVE_ROLE_SWITCH';

/** Each role gets other entries in these lists. A switch of roles empties them: no screen may count the old ones. */
const listsOfRole: readonly ResourceName[] = [
  'activitiesResource',
  'chapterSummariesResource',
  'portfolioPostsByStudentMembershipIdResource',
  'studentAccumulatedActivityScoringResource',
  'students',
  'syllabusChapterSummariesResource',
];

export function resourceReducer<N extends ResourceName>(
  name: N,
  state: ResourceState<DataOf<N>> = initialResourceState,
  action: { type: string },
): ResourceState<DataOf<N>> {
  if (isRoleSwitch(action)) return listsOfRole.includes(name) ? initialResourceState : makeStale(state);
  if (!isResourceAction(name, action)) return state;
  const types = resourceActions(name);
  const isRequest = action.type === types.fetchRequest;
  if (state.fetchId ? action.fetchId !== state.fetchId : !isRequest) return state;

  const { fetchId: _, lastFetchError: __, ...kept } = state;
  const hasData = isReady(state);
  if (isRequest) {
    return hasData
      ? { ...kept, status: 'refreshing', fetchId: action.fetchId }
      : { status: 'pending', fetchId: action.fetchId };
  }
  if ('data' in action) return { status: 'success', data: action.data, lastUpdated: new Date().toISOString() };
  if (!('error' in action)) return { ...kept, status: 'waiting_dependency' };
  const failure = { lastFetchError: action.error, lastFailedAt: new Date().toISOString() };
  if (state.status === 'refreshing') return { ...kept, ...failure, status: 'success' };
  return { ...failure, status: action.type === types.fetchError ? 'transient_error' : 'permanent_error' };
}

type Reducer<State> = (state: State | undefined, action: { type: string }) => State;
type Resource<N extends ResourceName> = ResourceState<DataOf<N>>;
type KeyOf<N extends ResourceName> = (params: ParamsOf<N>) => string | number | undefined;

/** The reducer of a slice that holds exactly one resource. */
export const basicResourceReducer =
  <N extends ResourceName>(name: N): Reducer<Resource<N>> =>
  (state, action) =>
    resourceReducer(name, state, action);

/** The reducer of a slice that keeps its resource once for each key, which `keyOf` takes from the params. */
export const keyedResourceReducer = <N extends ResourceName>(name: N, keyOf: KeyOf<N>) =>
  keyed(name, keyOf, basicResourceReducer(name));

/** The same with a second key below the first. */
export const doublyKeyedResourceReducer = <N extends ResourceName>(
  name: N,
  outerKeyOf: KeyOf<N>,
  innerKeyOf: KeyOf<N>,
) => keyed(name, outerKeyOf, keyedResourceReducer(name, innerKeyOf));

const noEntries: Record<string, never> = {};

function keyed<N extends ResourceName, Entry>(
  name: N,
  keyOf: KeyOf<N>,
  reduceEntry: Reducer<Entry>,
): Reducer<Record<string, Entry>> {
  const untouched = reduceEntry(undefined, { type: '' });
  return (state = noEntries, action) => {
    if (isRoleSwitch(action)) return changeEntries(state, (entry) => reduceEntry(entry, action));
    if (!isResourceAction(name, action)) return state;
    const key = keyOf(action.params);
    if (key === undefined || key === '') return state;
    return changeEntry(state, key, (entry) => {
      const next = reduceEntry(entry, action);
      return next === untouched ? entry : next;
    });
  };
}
