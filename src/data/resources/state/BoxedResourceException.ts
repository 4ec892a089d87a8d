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
