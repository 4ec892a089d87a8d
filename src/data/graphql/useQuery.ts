import { gql, NetworkStatus } from '@apollo/client';
import { useQuery as useApolloQuery } from '@apollo/client/react';
import { useEffect, useMemo, useReducer, useRef } from 'react';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { graphQLClient } from './graphQLClient';
import { restartExpiration } from './queryExpiration';

/** One use of a query by a screen. */
export interface GraphQLQueryInfo<Data = unknown> {
  /** Names the query with its variables, to remember when the network last answered it. */
  key?: string;
  /** In GraphQL. */
  query: string;
  variables?: Record<string, unknown>;
  /** Turns each reply, once, into what the screen gets. Without it the screen gets the reply itself. */
  dataAdapter?(reply: unknown): Data;
  fetchPolicy?: 'cache-first' | 'cache-and-network';
  onFetchSuccess?(): void;
}

export type QueryResult<Data> =
  | { status: 'loading' }
  | { status: 'failed'; error: unknown; retry(): void }
  | { status: 'success'; data: Data | undefined; refresh?(): void };

const noQuery = 'query noQuery { nothing }';

/** Runs a query for the signed-in user. Without `info`, nothing is sent and there is no data. */
export function useQuery<Data>(info: GraphQLQueryInfo<Data> | null | undefined): QueryResult<Data> {
  const token = useAppSelector(({ user }) => user.token);
  const role = useAppSelector(({ user }) => user.getChosenRole());
  const { query = noQuery, variables, fetchPolicy = 'cache-first', dataAdapter, onFetchSuccess } = info ?? {};
  const document = gql(query);
  const { error, networkStatus, refetch, ...reply } = useApolloQuery<unknown>(document, {
    client: graphQLClient,
    context: { headers: { authorization: token, ...(role && { 'X-Orvana-Active-Role': role }) } },
    fetchPolicy,
    skip: !info,
    variables,
  });
  // After a failed refresh the screen keeps the earlier data.
  const data = reply.data ?? (error && graphQLClient.readQuery({ query: document, variables })) ?? undefined;
  const adapted = useMemo((): { data?: Data; error?: unknown } => {
    if (data === undefined || !dataAdapter) return { data: data as Data | undefined };
    try {
      return { data: dataAdapter(data) };
    } catch (unreadable) {
      captureException(unreadable, { tags: { location: 'graphql/useQuery' } });
      return { error: unreadable };
    }
  }, [data, dataAdapter]);
  const retry = () => void refetch().catch(logError);
  const refresh = () => {
    // A newer reply may be under way behind the one that is shown.
    if (networkStatus !== NetworkStatus.ready) return;
    refetch().then(() => info?.key && restartExpiration(info.key), logError);
  };

  const isAnswered = networkStatus === NetworkStatus.ready && data !== undefined && !adapted.error;
  const [, askPolicyAgain] = useReducer((count: number) => count + 1, 0);
  const previous = useRef({ fetchPolicy, isAnswered: false });
  useEffect(() => {
    const before = previous.current;
    previous.current = { fetchPolicy, isAnswered };
    if (isAnswered && !before.isAnswered) {
      onFetchSuccess?.();
      askPolicyAgain();
    }
    // By itself the client never refreshes a screen that stays open.
    const hasExpired = fetchPolicy === 'cache-and-network' && before.fetchPolicy === 'cache-first';
    if (hasExpired && isAnswered && before.isAnswered) retry();
  });

  const hasOldData = Boolean(error) && data !== undefined && !adapted.error;
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (hasOldData) dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
  }, [hasOldData, dispatch]);

  const failure = adapted.error ?? (hasOldData ? undefined : error);
  if (failure) return { status: 'failed', error: failure, retry };
  return info && data === undefined ? { status: 'loading' } : { status: 'success', data: adapted.data, refresh };
}
