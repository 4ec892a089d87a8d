import { UnreadableRecordError } from '@/model/adapters/readers';

/**
 * Whether a retry may help. After two failures it would not: the app cannot read the data, or the service finds the
 * query wrong. Then the app asks again when somebody next comes to a screen with the data.
 */
export function isPassing(error: unknown): boolean {
  if (error instanceof BoxedResourceException) return error.type !== 'permanent_error';
  const isOfQuery = error instanceof Error && error.name === 'CombinedGraphQLErrors';
  return !isOfQuery && !(error instanceof UnreadableRecordError);
}

/** Thrown by a resource's getter to say how its failure is recorded. Any other error counts as a fault of the app. */
export class BoxedResourceException extends Error {
  override name = 'BoxedResourceException';

  constructor(
    readonly type: 'transient_error' | 'dependency_not_ready' | 'permanent_error',
    readonly error: unknown,
  ) {
    super(type);
  }
}
