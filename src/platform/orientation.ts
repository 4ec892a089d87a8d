import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';

export type Orientations = 'any' | 'portrait' | 'landscape';

let wanted: Orientations = 'any';
let last: Promise<unknown> = Promise.resolve();

const locks = { portrait: OrientationLock.PORTRAIT_UP, landscape: OrientationLock.LANDSCAPE };

export const getAllowed = (): Orientations => wanted;

/** The last call wins, however long the device takes over each. */
export function allow(which: Orientations): void {
  wanted = which;
  const apply = async () => {
    if (which === wanted) await (which === 'any' ? unlockAsync() : lockAsync(locks[which]));
  };
  // A tablet that shares its screen with another app refuses to lock. That does no harm: the screens fit both ways.
  last = last.then(apply).catch(() => undefined);
}
