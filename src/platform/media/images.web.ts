import { SaveFormat } from 'expo-image-manipulator';
import { addressOf, folders, writeFile } from '@/platform/files/files.web';
import { uuid } from '@/platform/random';
import { type Bounds, renderWithin } from './renderWithin';

export { sizeOf } from './sizeOf';

export async function shrink(path: string, { quality, ...bounds }: Bounds & { quality: number }): Promise<string> {
  const image = await renderWithin(addressOf(path), bounds);
  const { uri } = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  const smaller = `${folders.cache}/images/${uuid()}.jpg`;
  await writeFile(smaller, await (await fetch(uri)).blob());
  URL.revokeObjectURL(uri);
  return smaller;
}
