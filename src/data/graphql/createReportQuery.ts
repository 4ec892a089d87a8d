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
 * A report that the service puts together. It takes long: where nobody comes or pulls it is asked for twice a day. The
 * visits are those of `QueryReply`.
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
