/*
 * Keeps files in real folders on the computer's disk, so that tests can run the logic of
 * `createFiles` on them. The steps pass through `pretendFileSteps`, and the byte functions, which
 * bypass `createFiles`, through `run`. A restart builds the whole set of functions again, as a
 * newly started app would.
 */
import * as fs from 'node:fs';
import { Platform } from '@/platform/Platform';
import { pretendFileSteps } from '@/platform/pretend/pretendFileSteps';
import { deviceFolder, plain } from '@/platform/pretend/pretendFolder';
import * as run from '@/platform/pretend/pretendRun';
import { storage } from '@/platform/pretend/pretendStorage';
import { createFiles } from './createFiles';
import { decodePath, encodePath, parentOf } from './paths';

export const folders = {
  documents: `${deviceFolder}/documents`,
  cache: `${deviceFolder}/cache`,
  temporary: `${deviceFolder}/temporary`,
};

// These steps work synchronously: an unfinished one would go on into the app's next run.
const steps = pretendFileSteps({
  readText: async (path) => plain(() => fs.readFileSync(path, 'utf8')),
  list: async (folder) => plain(() => fs.readdirSync(folder)),
  look: async (path) => {
    // A missing path gives undefined here instead of a throw, and so becomes null below.
    const info = plain(() => fs.statSync(path, { throwIfNoEntry: false }));
    return info ? { isFolder: info.isDirectory(), size: info.size } : null;
  },
  makeFolder: async (path) => void plain(() => fs.mkdirSync(path, { recursive: true })),
  write: async (path, text) => plain(() => fs.writeFileSync(path, text)),
  move: async (from, to) => plain(() => fs.renameSync(from, to)),
  copy: async (from, to) => plain(() => fs.cpSync(from, to, { recursive: true })),
  remove: async (path) => plain(() => fs.rmSync(path, { recursive: true, force: true })),
});

/**
 * The platform is read at each start, so a test can change it and restart. Null stands for no
 * drafts folder.
 */
const start = () => createFiles(steps, Platform.OS === 'ios' ? null : `${folders.documents}/drafts`);

/**
 * These are `let` so that importers, whose bindings are live, get the new functions after a
 * restart. A copy kept in a variable would still belong to the run before.
 */
export let { readText, writeText, look, list, makeFolder, move, copy, remove } = start();
run.restarted.add(() => {
  ({ readText, writeText, look, list, makeFolder, move, copy, remove } = start());
});

/** Rejects if there is no such file. */
export const readBytes = (path: string): Promise<Uint8Array<ArrayBuffer>> =>
  run.look(async () => new Uint8Array(plain(() => fs.readFileSync(path))));

/** Makes the folder, and replaces the file or adds to it. */
export const writeBytes = (path: string, bytes: Uint8Array, add = false): Promise<void> => {
  // Serves the whole write and the half one below, which takes the first 2 of 5 bytes.
  const write = async (written: Uint8Array) => plain(() => (add ? fs.appendFileSync : fs.writeFileSync)(path, written));
  return run.write(
    `write ${path}`,
    async () => {
      plain(() => fs.mkdirSync(parentOf(path), { recursive: true }));
      await write(bytes);
    },
    () => write(bytes.subarray(0, bytes.length / 2)),
  );
};

export async function freeBytes(): Promise<number> {
  if (storage.freeBytes === null) throw new Error('The free space is unknown');
  return storage.freeBytes;
}

export const addressOf = (path: string): string => (Platform.OS === 'ios' ? '' : 'file://') + encodePath(path);

export const pathOf = (address: string): string => decodePath(address.replace(/^file:\/\//, ''));
