/*
 * Keeps the app's files in the browser's private file system for this origin. Paths are walked
 * folder by folder from its root, and `createFiles` receives the resulting steps by way of
 * `pretendFileSteps`. Whole files can also be read, streamed or extended directly, without passing
 * through those steps. Missing entries show up as DOM exceptions, which looking and removing turn
 * into plain results.
 */
import { pretendFileSteps } from '@/platform/pretend/pretendFileSteps';
import { storage } from '@/platform/pretend/pretendStorage';
import { createFiles } from './createFiles';
import { decodePath, encodePath, nameOf, parentOf } from './paths';

export const folders = { documents: '/documents', cache: '/cache', temporary: '/temporary' };

/** Chromium can move a file. The compiler's types for browsers don't have that yet. */
interface Movable {
  move(folder: FileSystemDirectoryHandle, name: string): Promise<void>;
}
const isMovable = (handle: object): handle is Movable => 'move' in handle;

/**
 * Empty names are left out, so "/cache/a" leads through "cache" and "a", and an empty path gives
 * the root. With `create` each missing folder on the way is made; without it the first missing one
 * rejects.
 */
async function folderAt(path: string, create = false): Promise<FileSystemDirectoryHandle> {
  let folder = await navigator.storage.getDirectory();
  for (const name of path.split('/').filter(Boolean)) folder = await folder.getDirectoryHandle(name, { create });
  return folder;
}

/**
 * `create` concerns the file alone: its folder must already be there.
 */
const fileAt = async (path: string, create = false) =>
  (await folderAt(parentOf(path))).getFileHandle(nameOf(path), { create });

/** Rejects if there is no such file. */
export const readFile = async (path: string): Promise<File> => (await fileAt(path)).getFile();

/** Makes the folder at once. The file is replaced when the stream is closed. */
export async function openFile(path: string): Promise<FileSystemWritableFileStream> {
  // Has to come first, because `fileAt` makes no folders.
  await folderAt(parentOf(path), true);
  return (await fileAt(path, true)).createWritable();
}

export async function writeFile(path: string, content: Blob | BufferSource | string): Promise<void> {
  const stream = await openFile(path);
  await stream.write(content);
  await stream.close();
}

/** The file must be there. */
export async function addToFile(path: string, added: Blob): Promise<void> {
  const file = await fileAt(path);
  const worker = new Worker('/addToFile.js');
  // Resolves for failures too, so that the worker is ended in either case before anything is
  // thrown. An empty answer means success; an error event is an object and so counts as a failure.
  const failure = await new Promise((resolve) => {
    worker.onmessage = ({ data }) => resolve(data);
    worker.onerror = resolve;
    worker.postMessage({ file, added });
  });
  worker.terminate();
  if (failure) throw failure;
}

const isMissing = (error: unknown) => error instanceof DOMException && error.name === 'NotFoundError';

/**
 * Asks for a file first and learns from the error what else is there. A missing parent folder
 * gives null as well. Folders have the size 0.
 */
async function lookAt(path: string): Promise<{ isFolder: boolean; size: number } | null> {
  try {
    return { isFolder: false, size: (await readFile(path)).size };
  } catch (error) {
    if (isMissing(error)) return null;
    if (error instanceof DOMException && error.name === 'TypeMismatchError') return { isFolder: true, size: 0 };
    throw error;
  }
}

async function listOf(path: string): Promise<string[]> {
  const names: string[] = [];
  for await (const name of (await folderAt(path)).keys()) names.push(name);
  return names;
}

async function removeAt(path: string): Promise<void> {
  try {
    // `recursive` takes a folder's content along; without it, a folder that isn't empty would be
    // refused.
    await (await folderAt(parentOf(path))).removeEntry(nameOf(path), { recursive: true });
  } catch (error) {
    if (!isMissing(error)) throw error;
  }
}

async function copyTo(from: string, to: string): Promise<void> {
  // A missing source comes here too and rejects in `readFile`, before `writeFile` has made
  // anything at the target.
  if (!(await lookAt(from))?.isFolder) return writeFile(to, await readFile(from));
  // Made before the loop, so that an empty folder is copied too.
  await folderAt(to, true);
  for (const name of await listOf(from)) await copyTo(`${from}/${name}`, `${to}/${name}`);
}

async function moveTo(from: string, to: string): Promise<void> {
  if ((await lookAt(from))?.isFolder) {
    // The browser moves no folders.
    await copyTo(from, to);
    // Reached only when the whole copy has succeeded; a failure before that leaves the source
    // complete.
    return removeAt(from);
  }
  const file = await fileAt(from);
  if (!isMovable(file)) throw new Error('This browser cannot move files');
  // The target's folder must exist, since `folderAt` makes none here.
  await file.move(await folderAt(parentOf(to)), nameOf(to));
}

export const { readText, writeText, look, list, makeFolder, move, copy, remove } = createFiles(
  pretendFileSteps({
    readText: async (path) => (await readFile(path)).text(),
    list: listOf,
    look: lookAt,
    makeFolder: async (path) => void (await folderAt(path, true)),
    write: writeFile,
    move: moveTo,
    copy: copyTo,
    remove: removeAt,
  }),
  `${folders.documents}/drafts`,
);

export async function freeBytes(): Promise<number> {
  if (storage.freeBytes === null) throw new Error('The free space is unknown');
  return storage.freeBytes;
}

/** The service worker answers these addresses. */
export const addressOf = (path: string): string => `/device${encodePath(path)}`;

export const pathOf = (address: string): string =>
  decodePath(address.replace(window.location.origin, '').replace(/^\/device/, ''));
