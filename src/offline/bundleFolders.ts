import { logError } from '@/common/reports/log';
import * as files from '@/platform/files/files';
import type { Stop } from '@/platform/listeners';
import { inThisRun } from './inThisRun';

/** Everything that was downloaded for reading without a network. */
export const bundlesRootFolder = `${files.folders.documents}/contentData`;

/** An id as the name of a folder. Ids come from outside, and ".." would lead a recursive removal astray. */
export function folderName(id: string): string {
  if (/^\.{0,2}$|[/\\\0]/.test(id)) throw new Error(`"${id}" names no folder of its own`);
  return id;
}

const holds = inThisRun(() => new Set<{ folder: string }>());
const removals = inThisRun(() => new Map<string, Promise<void>>());

const isWithin = (path: string, folder: string) => `${path}/`.startsWith(`${folder}/`);

/** Nobody makes room at the cost of a folder that is held: one being loaded, or shown on the screen. */
export function holdFolder(folder: string): Stop {
  const hold = { folder };
  const held = holds();
  held.add(hold);
  return () => {
    held.delete(hold);
  };
}

export const isHeld = (folder: string) => [...holds()].some((hold) => hold.folder === folder);

/** Holds the folder during the work, which begins once nobody is removing it. */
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

/** Removes all of the folder but what is held, or was when this began: the records of those chapters stay. */
export async function removeUnheld(folder: string, heldBefore = [...holds()]): Promise<void> {
  const held = [...heldBefore, ...holds()];
  if (held.some((hold) => hold.folder === folder)) return;
  if (!held.some((hold) => isWithin(hold.folder, folder))) return removeFolder(folder);
  for (const name of await files.list(folder)) await removeUnheld(`${folder}/${name}`, heldBefore);
}
