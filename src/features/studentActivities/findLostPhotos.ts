import { getPhotosToLookFor, type Work } from '@/model/activities/handInObstacles';
import { fileExists } from '@/platform/files/fileExists';

/** The photos that no school has, and this device no more. */
export async function findLostPhotos(work: Work): Promise<string[]> {
  const uris = getPhotosToLookFor(work);
  const isHere = await Promise.all(uris.map(fileExists));
  return uris.filter((_, index) => !isHere[index]);
}
