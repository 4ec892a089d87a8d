import { isEqual, mapValues, pickBy } from 'es-toolkit';
import { areObjectsShallowEqual } from './utils';

// These functions give back the same object if nothing has changed: a new one would make screens draw again.

/** Changes one entry, or removes it if `change` gives undefined. */
export function changeEntry<T>(
  record: Record<string, T>,
  key: string | number,
  change: (entry: T | undefined) => T | undefined,
): Record<string, T> {
  const before = record[key];
  const after = change(before);
  if (after === before) return record;
  if (after !== undefined) return { ...record, [key]: after };
  const { [key]: _, ...others } = record;
  return others;
}

export function changeEntries<T>(record: Record<string, T>, change: (entry: T) => T): Record<string, T> {
  const after = mapValues(record, change);
  return areObjectsShallowEqual(record, after) ? record : after;
}

export function filterEntries<T>(record: Record<string, T>, isKept: (entry: T, key: string) => boolean) {
  const after = pickBy(record, isKept) as Record<string, T>;
  return areObjectsShallowEqual(record, after) ? record : after;
}

export function changeItems<T>(list: T[], change: (item: T) => T): T[] {
  const after = list.map(change);
  return after.every((item, index) => item === list[index]) ? list : after;
}

/** The `received` entries. Those that equal a `held` one are replaced by it, and so count as unchanged. */
export function reuseEqual<T>(held: Record<string, T>, received: Record<string, T>): Record<string, T> {
  const after = mapValues(received, (entry, key) => {
    const before = held[key];
    return before !== undefined && isEqual(before, entry) ? before : entry;
  });
  return areObjectsShallowEqual(held, after) ? held : after;
}
