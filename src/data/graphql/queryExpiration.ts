import { getRunTime } from '@/common/getTick';
import { logError } from '@/common/reports/log';
import { loaded } from './loadedClient';

type Variables = Record<string, unknown>;

/** When the network last answered, by `getRunTime` and the key of the query. It lives for one run and outlives a logout. */
const answeredAt = new Map<string, number>();

export const getQueryIdentifyingKey = (name: string, variables: Variables) =>
  `gql_cache_${name}_${Object.entries(variables).flat().join()}`;

/** The network is asked once per period, and the cache shows what it has. The callback belongs to the end of the query. */
export function getFetchPolicyWithExpiration(periodMs: number | undefined, key: string) {
  const last = answeredAt.get(key);
  const isExpired = periodMs !== undefined && (last === undefined || getRunTime() - last > periodMs);
  const onFetchSuccess = () => {
    if (isExpired) answeredAt.set(key, getRunTime());
  };
  return [isExpired ? 'cache-and-network' : 'cache-first', onFetchSuccess] as const;
}

export const getAnsweredAt = (key: string) => answeredAt.get(key);
export const restartExpiration = (key: string) => answeredAt.set(key, getRunTime());

/** Asks the network again for what screens show of the query. What none shows waits for its period. */
export function refetchQueryAndRestartExpiration(name: string) {
  for (const query of loaded.client?.getObservableQueries() ?? []) {
    if (query.queryName !== name) continue;
    const key = getQueryIdentifyingKey(name, query.variables);
    query.refetch().then(() => restartExpiration(key), logError);
  }
}

/** No answer holds any more: what screens show is asked for again at once, the rest by the next screen that shows it. */
export function renewQuery(name: string) {
  for (const key of answeredAt.keys()) {
    if (key.startsWith(getQueryIdentifyingKey(name, {}))) answeredAt.delete(key);
  }
  refetchQueryAndRestartExpiration(name);
}
