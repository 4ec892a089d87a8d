/** For what the code itself must guarantee. A record that may be gone is `requireRecord`'s case. */
export function invariant(condition: unknown, message: string): asserts condition {
  if (!condition) throw new Error(message);
}

/** Thrown while drawing, it gives the closable error view instead of the crash screen. */
export class MissingRecordError extends Error {
  override name = 'MissingRecordError';
}

export function requireRecord<T>(record: T, message: string): NonNullable<T> {
  if (record === undefined || record === null) throw new MissingRecordError(message);
  return record;
}
