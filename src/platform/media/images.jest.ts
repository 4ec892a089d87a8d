import { copy, folders } from '@/platform/files/files';
import { storage } from '@/platform/pretend/pretendStorage';
import { uuid } from '@/platform/random';

export async function shrink(path: string, _options: object): Promise<string> {
  const smaller = `${folders.cache}/images/${uuid()}.jpg`;
  await copy(path, smaller);
  return smaller;
}

export const sizeOf = async (_address: string): Promise<{ width: number; height: number }> => storage.imageSize;
