import type { ApolloClient } from '@apollo/client';

/** The client is big, and few people need it: so it is loaded with the first query. */
export const loaded: { client?: ApolloClient } = {};

/** Forgets every reply, when the user or their role changes. Nothing is asked again: that would send the old token. */
export const teardownGraphQL = () => loaded.client?.clearStore();
