import { isEqual, mapValues, pickBy } from 'es-toolkit';
import { areObjectsShallowEqual } from './utils';

// Changes that give the same object back when nothing changed: whoever reads it would work again for a new one.

/** The record with one entry changed, or without it when the change gives nothing. */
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

/** What was received, with the entries that are already held in place of their equals. */
export function reuseEqual<T>(held: Record<string, T>, received: Record<string, T>): Record<string, T> {
  const after = mapValues(received, (entry, key) => {
    const before = held[key];
    return before !== undefined && isEqual(before, entry) ? before : entry;
  });
  return areObjectsShallowEqual(held, after) ? held : after;
}
