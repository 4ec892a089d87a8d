import { addressOf, folders, move } from '@/platform/files/files';
import { uuid } from '@/platform/random';
import { shrink } from './images';

export type Photo = { address: string; type: string; fileName: string };
export interface PhotoSettings {
  quality: number;
  maxWidth?: number;
  maxHeight?: number;
  /** Set where a photo may have to wait until the device is online, as answers do. Other photos are sent at once. */
  isForAnswer?: boolean;
}

/** Among the documents: the system empties the cache, and an answer may wait for days to be sent. */
export const answerPhotos = `${folders.documents}/photos`;
/** All other photos, until `removeLeftPhotos` deletes them. */
export const passingPhotos = `${folders.cache}/photos`;

export async function keepPhoto(
  path: string,
  name: string | null | undefined,
  { isForAnswer, ...bounds }: PhotoSettings,
): Promise<Photo> {
  const id = uuid();
  const kept = `${isForAnswer ? answerPhotos : passingPhotos}/${id}.jpg`;
  await move(await shrink(path, bounds), kept);
  return { address: addressOf(kept), type: 'image/jpeg', fileName: `${name?.replace(/\.\w+$/, '') || id}.jpg` };
}
