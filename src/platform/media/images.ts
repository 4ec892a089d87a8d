import { SaveFormat } from 'expo-image-manipulator';
import { freeBytes, pathOf, remove } from '@/platform/files/files';
import { uriOf } from '@/platform/files/paths';
import { Platform } from '@/platform/Platform';
import { RNUtils } from '@/platform/RNUtils';
import { type Bounds, renderWithin } from './renderWithin';

export { sizeOf } from './sizeOf';

/** Android says nothing when a full device cuts the picture short. iOS fails by itself. */
const mayBeCut = async () =>
  Platform.OS === 'android' && (await freeBytes().catch(() => Number.POSITIVE_INFINITY)) < 1024 ** 2;

/** A new JPEG in the cache, within the bounds. */
export async function shrink(path: string, { quality, ...bounds }: Bounds & { quality: number }): Promise<string> {
  const image = await renderWithin(uriOf(path), bounds);
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  image.release();
  const made = pathOf(saved.uri);
  if (await mayBeCut()) {
    await remove(made);
    throw new Error('There is no space left on the device');
  }
  await RNUtils.syncFile(made);
  return made;
}
