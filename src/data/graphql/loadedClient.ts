import type { ApolloClient } from '@apollo/client';

/** The client is big and few people ask it anything: it comes with the first query. */
export const loaded: { client?: ApolloClient } = {};

/** Forgets every reply, when the user leaves. Nothing is asked again: that would send the old token. */
export const teardownGraphQL = () => loaded.client?.clearStore();
