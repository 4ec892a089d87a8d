import { addressOf, folders, move } from '@/platform/files/files';
import { uuid } from '@/platform/random';
import { shrink } from './images';

export type Photo = { address: string; type: string; fileName: string };
export type PhotoBounds = { quality: number; maxWidth?: number; maxHeight?: number };

/** Among the documents: the system empties the cache, and an answer may wait for days to be sent. */
export async function keepPhoto(path: string, name: string | null | undefined, bounds: PhotoBounds): Promise<Photo> {
  const id = uuid();
  const kept = `${folders.documents}/photos/${id}.jpg`;
  await move(await shrink(path, bounds), kept);
  return { address: addressOf(kept), type: 'image/jpeg', fileName: `${name?.replace(/\.\w+$/, '') || id}.jpg` };
}
