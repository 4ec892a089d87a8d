import { keyBy } from 'es-toolkit';

/** In the order of the list. */
export const keyById = <T extends { id: string }>(list: readonly T[]) => keyBy(list, ({ id }) => id);
