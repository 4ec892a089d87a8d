import { keyBy } from 'es-toolkit';

/** The entries are in the order of the list, except that ids such as "101" come first. */
export const keyById = <T extends { id: string }>(list: readonly T[]) => keyBy(list, ({ id }) => id);
