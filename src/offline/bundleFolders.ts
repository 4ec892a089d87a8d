import { logError } from '@/common/reports/log';
import * as files from '@/platform/files/files';
import type { Stop } from '@/platform/listeners';
import { inThisRun } from './inThisRun';

/** The chapters, exercises and solutions that were downloaded for reading without a network. */
export const bundlesRootFolder = `${files.folders.documents}/contentData`;

/** An id as the name of a folder. Ids come from outside: removing a folder named ".." would delete others, too. */
export function folderName(id: string): string {
  if (/^\.{0,2}$|[/\\\0]/.test(id)) throw new Error(`"${id}" names no folder of its own`);
  return id;
}

const holds = inThisRun(() => new Set<{ folder: string }>());
const removals = inThisRun(() => new Map<string, Promise<void>>());

const isWithin = (path: string, folder: string) => `${path}/`.startsWith(`${folder}/`);

/** Keeps a folder that is being loaded, or shown on the screen, from being removed to make room. */
export function holdFolder(folder: string): Stop {
  const hold = { folder };
  const held = holds();
  held.add(hold);
  return () => {
    held.delete(hold);
  };
}

export const isHeld = (folder: string) => [...holds()].some((hold) => hold.folder === folder);

/** Holds the folder while `work` runs. If the folder is just being removed, `work` begins after that. */
export async function whileHolding<Result>(folder: string, work: () => Promise<Result>): Promise<Result> {
  const release = holdFolder(folder);
  try {
    await Promise.all([...removals()].map(([removed, done]) => isWithin(folder, removed) && done));
    return await work();
  } finally {
    release();
  }
}

/** Never fails: what stays behind costs only space. */
export function removeFolder(folder: string): Promise<void> {
  const underWay = removals();
  const known = underWay.get(folder);
  if (known) return known;
  const done = files
    .remove(folder)
    .catch(logError)
    .then(() => {
      underWay.delete(folder);
    });
  underWay.set(folder, done);
  return done;
}

/**
 * Removes a folder, except for the parts that somebody holds. What was held when the removal began stays even if it is
 * released meanwhile: the database still lists those chapters as being on the device.
 */
export async function removeUnheld(folder: string, heldBefore = [...holds()]): Promise<void> {
  const held = [...heldBefore, ...holds()];
  if (held.some((hold) => hold.folder === folder)) return;
  if (!held.some((hold) => isWithin(hold.folder, folder))) return removeFolder(folder);
  for (const name of await files.list(folder)) await removeUnheld(`${folder}/${name}`, heldBefore);
}
