import {
  getFetchPolicyWithExpiration,
  getQueryIdentifyingKey,
  refetchQueryAndRestartExpiration,
  renewQuery,
} from './queryExpiration';
import type { GraphQLQueryInfo } from './useQuery';

const periodMs = 12 * 60 * 60 * 1000;

interface ReportQuery<Data> {
  /** Of the operation in the query. */
  name: string;
  query: string;
  dataAdapter(reply: unknown): Data;
}

/**
 * A report that the service puts together, which takes long. So the app asks for it twice a day at most, except after
 * `refetch` or `renew`, or when somebody comes to a screen whose report is old (`isReportOld`).
 */
export const createReportQuery = <Variables extends Record<string, string>, Data>({
  name,
  query,
  dataAdapter,
}: ReportQuery<Data>) => ({
  getInfo(variables: Variables): GraphQLQueryInfo<Data> {
    const key = getQueryIdentifyingKey(name, variables);
    const [fetchPolicy, onFetchSuccess] = getFetchPolicyWithExpiration(periodMs, key);
    return { key, query, variables, dataAdapter, fetchPolicy, onFetchSuccess };
  },
  refetch: () => refetchQueryAndRestartExpiration(name),
  renew: () => renewQuery(name),
});
