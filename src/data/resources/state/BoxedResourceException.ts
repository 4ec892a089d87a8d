import { UnreadableRecordError } from '@/model/adapters/readers';

/**
 * Whether asking again may help. Every failed request may pass; data that cannot be read, and what the service finds
 * wrong with a query, are for good: they are asked for again at the next visit.
 */
export function isPassing(error: unknown): boolean {
  if (error instanceof BoxedResourceException) return error.type !== 'permanent_error';
  const isOfQuery = error instanceof Error && error.name === 'CombinedGraphQLErrors';
  return !isOfQuery && !(error instanceof UnreadableRecordError);
}

/** Thrown by a getter to say how its failure is recorded. Any other error counts as a fault of the app. */
export class BoxedResourceException extends Error {
  override name = 'BoxedResourceException';

  constructor(
    readonly type: 'transient_error' | 'dependency_not_ready' | 'permanent_error',
    readonly error: unknown,
  ) {
    super(type);
  }
}
