import { folders, writeText } from './files';
import { keepPhoto, type Photo, type PhotoBounds } from './keepPhoto';
import type { Source } from './photos';
import { checkAccess } from './pretendAccess';
import { storage } from './pretendStorage';

export { PickError } from './PickError';
export { access, ask } from './pretendAccess';

let taken = 0;

export async function pick(from: Source, { maxPhotos = 1, ...bounds }: PhotoBounds & { maxPhotos?: number }) {
  checkAccess(from);
  if (storage.photos === null) return null;
  const photos: Photo[] = [];
  while (photos.length < Math.min(storage.photos, maxPhotos)) {
    taken += 1;
    const path = `${folders.cache}/picked/${taken}.jpg`;
    await writeText(path, `photo ${taken}`);
    photos.push(await keepPhoto(path, `foto-${taken}.jpg`, bounds));
  }
  return photos;
}
