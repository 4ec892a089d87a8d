import { hasParts } from './storedText';

type Parts = Record<string, unknown>;

/** Where a record of a long value stands, and what stands there now: nothing more when it has gone. */
export type Change = [place: string[], record?: unknown];

/** The state never changes in place: what is the same object needs no second look. */
export function findChanges(before: unknown, now: unknown, depth = 0, place: string[] = []): Change[] {
  if (before === now) return [];
  if (now === undefined) return [[place]];
  if (depth === 0 || !hasParts(before) || !hasParts(now)) return [[place, now]];
  const [old, present] = [before as Parts, now as Parts];
  // Of a list also its length.
  const names = new Set([old, present].flatMap((parts) => Object.getOwnPropertyNames(parts)));
  return [...names].flatMap((name) => findChanges(old[name], present[name], depth - 1, [...place, name]));
}

/** Changes the value itself, which is fresh from storage. */
export function layOver(value: unknown, changes: Change[]): unknown {
  const root: Parts = { value };
  for (const [place, ...records] of changes) {
    let parts = root;
    let last = 'value';
    for (const key of place) {
      parts[last] ??= {};
      parts = parts[last] as Parts;
      last = key;
    }
    if (records.length > 0) parts[last] = records[0];
    else delete parts[last];
  }
  return root.value;
}
