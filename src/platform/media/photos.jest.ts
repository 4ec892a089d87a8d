import { folders, writeText } from '@/platform/files/files';
import { checkAccess } from '@/platform/pretend/pretendAccess';
import { storage } from '@/platform/pretend/pretendStorage';
import { keepPhoto, type Photo, type PhotoSettings } from './keepPhoto';
import type { Source } from './photos';

export { access, ask } from '@/platform/pretend/pretendAccess';
export { PickError } from './PickError';

let taken = 0;

export async function pick(from: Source, { maxPhotos = 1, ...bounds }: PhotoSettings & { maxPhotos?: number }) {
  checkAccess(from);
  return storage.photos === null ? null : take(Math.min(storage.photos, maxPhotos), bounds);
}

export const takeReturned = (bounds: PhotoSettings) => take(storage.returned.splice(0).length, bounds);

async function take(count: number, bounds: PhotoSettings) {
  const photos: Photo[] = [];
  while (photos.length < count) {
    taken += 1;
    const path = `${folders.cache}/picked/${taken}.jpg`;
    await writeText(path, `photo ${taken}`);
    photos.push(await keepPhoto(path, `foto-${taken}.jpg`, bounds));
  }
  return photos;
}

/** Needed only on phones, where Android may end the screen behind a picker. */
export const isPicking = () => false;
