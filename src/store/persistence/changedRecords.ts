import { hasParts } from './storedText';

type Parts = Record<string, unknown>;

/** The place of a record in a long stored value, and the record as it is now: left out where it is gone. */
export type Change = [place: string[], record?: unknown];

/** The state never changes in place: what is the same object needs no second look. */
export function findChanges(before: unknown, now: unknown, depth = 0, place: string[] = []): Change[] {
  if (before === now) return [];
  if (now === undefined) return [[place]];
  if (depth === 0 || !hasParts(before) || !hasParts(now)) return [[place, now]];
  const [old, present] = [before as Parts, now as Parts];
  // The names of a list include "length": without it, a list that has become shorter would keep its old length.
  const names = new Set([old, present].flatMap((parts) => Object.getOwnPropertyNames(parts)));
  return [...names].flatMap((name) => findChanges(old[name], present[name], depth - 1, [...place, name]));
}

/** Changes `value` itself: it is fresh from storage, so nothing else uses it yet. */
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
