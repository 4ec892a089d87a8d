import { look } from '@/platform/files/files';
import { storage, storageDevice } from '@/platform/pretend/pretendStorage';

export const maySave = async (): Promise<boolean> => storage.access.library === 'granted';

export async function save(path: string): Promise<void> {
  if (!(await look(path))) throw new Error(`There is no ${path}`);
  storageDevice.saved.push(path);
}
