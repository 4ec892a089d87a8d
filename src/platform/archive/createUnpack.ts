import { makeFolder } from '@/platform/files/files';
import { checkArchive } from './checkArchive';
import { readArchive } from './readArchive';

type Bytes = Uint8Array<ArrayBuffer>;

/** Unpacks in browsers and tests, which have no native package for that. */
export const createUnpack =
  (read: (path: string) => Promise<Bytes>, write: (path: string, content: Bytes) => Promise<void>) =>
  async (zip: string, folder: string): Promise<void> => {
    const entries = readArchive(await read(zip));
    await checkArchive(entries);
    await makeFolder(folder);
    for (const { path, isFolder, read } of entries) {
      if (isFolder) await makeFolder(`${folder}/${path}`);
      else await write(`${folder}/${path}`, read());
    }
  };
