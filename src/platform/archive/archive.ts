import { listContents, unzip } from 'react-native-zip-archive';
import { makeFolder } from '@/platform/files/files';
import { checkArchive } from './checkArchive';

/** Replaces files of the same name and leaves others. `unzip` skips symbolic links: they could lead out of `folder`. */
export async function unpack(zip: string, folder: string): Promise<void> {
  await checkArchive(await listContents(zip));
  await makeFolder(folder);
  await unzip(zip, folder);
}
