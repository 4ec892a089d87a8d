/*
 * Connects `createFiles` to Expo's file system on phones. The app's side uses plain paths, while
 * the package wants encoded addresses, so each step converts with `uriOf` just before its call.
 * The folders come from the package as addresses and are turned into paths once, when the module
 * loads.
 */
import {
  cacheDirectory,
  copyAsync,
  deleteAsync,
  documentDirectory,
  getFreeDiskStorageAsync,
  getInfoAsync,
  makeDirectoryAsync,
  moveAsync,
  readAsStringAsync,
  readDirectoryAsync,
  writeAsStringAsync,
} from 'expo-file-system/legacy';
import { Platform } from '@/platform/Platform';
import { RNUtils } from '@/platform/RNUtils';
import { createFiles } from './createFiles';
import { decodePath, encodePath, parentOf, uriOf } from './paths';

const isIOS = Platform.OS === 'ios';

export const pathOf = (address: string): string => decodePath(address.replace(/^file:\/\//, ''));

const folderOf = (uri: string | null) => pathOf(uri ?? '').replace(/\/$/, '');

const documents = folderOf(documentDirectory);
const cache = folderOf(cacheDirectory);

export const folders = {
  documents,
  cache,
  // No library tells the path of the folder that iOS keeps for temporary files.
  temporary: isIOS ? `${parentOf(documents)}/tmp` : `${cache}/temporary`,
};

export const { readText, writeText, look, list, makeFolder, move, copy, remove } = createFiles(
  {
    readText: (path) => readAsStringAsync(uriOf(path)),
    list: (folder) => readDirectoryAsync(uriOf(folder)),
    look: async (path) => {
      const info = await getInfoAsync(uriOf(path));
      // The package reports a missing path with `exists`, not with an error.
      return info.exists ? { isFolder: info.isDirectory, size: info.size } : null;
    },
    makeFolder: (path) => makeDirectoryAsync(uriOf(path), { intermediates: true }),
    async write(path, text) {
      await writeAsStringAsync(uriOf(path), text);
      // Takes the plain path, not an address. The step ends only after the sync, so what follows
      // it can count on the text being synced.
      await RNUtils.syncFile(path);
    },
    move: (from, to) => moveAsync({ from: uriOf(from), to: uriOf(to) }),
    copy: (from, to) => copyAsync({ from: uriOf(from), to: uriOf(to) }),
    // `idempotent` lets the removal of a missing path succeed.
    remove: (path) => deleteAsync(uriOf(path), { idempotent: true }),
  },
  isIOS ? null : `${documents}/drafts`,
);

export const freeBytes = (): Promise<number> => getFreeDiskStorageAsync();

export const addressOf = (path: string): string => (isIOS ? '' : 'file://') + encodePath(path);
