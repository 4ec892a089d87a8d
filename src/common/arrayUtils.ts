import { removeAccents } from './stringUtils';

/** The same seed gives the same order on every device, for ever: running exams rely on it. */
export function shuffle<Item>(list: readonly Item[], seed: string | null = null): Item[] {
  const random = seed === null ? Math.random : createRandom(seed);
  const left = [...list];
  const result: Item[] = [];
  while (left.length) result.push(...left.splice(Math.floor(left.length * random()), 1));
  return result;
}

/**
 * Gives numbers from 0 to 1: Mulberry32 over the seed's FNV-1a hash. Not taken from a library: its next version might
 * give other numbers, and change the order of the exercises in running exams.
 */
export function createRandom(seed: string) {
  let state = 0x811c9dc5;
  for (let at = 0; at < seed.length; at++) state = Math.imul(state ^ seed.charCodeAt(at), 0x01000193);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Without regard to case and accents. Items that are no texts are sorted by their field `key`. */
export function sortAlphabetically<Item>(list: readonly Item[], key?: keyof Item): Item[] {
  const textOf = (item: Item) => (typeof item === 'string' || key === undefined ? item : item[key]);
  return list
    .map((item) => ({ item, text: removeAccents(String(textOf(item) ?? '').toLowerCase()) }))
    .sort((a, b) => (a.text === b.text ? 0 : a.text < b.text ? -1 : 1))
    .map(({ item }) => item);
}
