/*
 * Replaces image work in tests: `shrink` copies the file unchanged to a new name, and `sizeOf`
 * gives the size set in `storage`.
 */
import { copy, folders } from './files';
import { storage } from './pretendStorage';
import { uuid } from './random';

export async function shrink(path: string, _options: object): Promise<string> {
  const smaller = `${folders.cache}/images/${uuid()}.jpg`;
  await copy(path, smaller);
  return smaller;
}

export const sizeOf = async (_address: string): Promise<{ width: number; height: number }> => storage.imageSize;
