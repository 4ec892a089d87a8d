import { SaveFormat } from 'expo-image-manipulator';
import { pathOf } from '@/platform/files/files';
import { uriOf } from '@/platform/files/paths';
import { type Bounds, renderWithin } from './renderWithin';

export { sizeOf } from './sizeOf';

/** A new JPEG in the cache, within the bounds. */
export async function shrink(path: string, { quality, ...bounds }: Bounds & { quality: number }): Promise<string> {
  const image = await renderWithin(uriOf(path), bounds);
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  image.release();
  return pathOf(saved.uri);
}
