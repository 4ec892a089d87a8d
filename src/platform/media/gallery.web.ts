import { readFile } from '@/platform/files/files.web';
import { nameOf } from '@/platform/files/paths';
import { storage, storageDevice } from '@/platform/pretend/pretendStorage';

export const maySave = async (): Promise<boolean> => storage.access.library === 'granted';

/** As a download. */
export async function save(path: string): Promise<void> {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(await readFile(path));
  link.download = nameOf(path);
  link.click();
  URL.revokeObjectURL(link.href);
  storageDevice.saved.push(path);
}
