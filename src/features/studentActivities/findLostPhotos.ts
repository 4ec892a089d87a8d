import { getPhotosToLookFor, type Work } from '@/model/activities/handInObstacles';
import { fileExists } from '@/platform/files/fileExists';

/** Finds photos that have not reached the school, and whose files are gone from this device. */
export async function findLostPhotos(work: Work): Promise<string[]> {
  const uris = getPhotosToLookFor(work);
  const isHere = await Promise.all(uris.map(fileExists));
  return uris.filter((_, index) => !isHere[index]);
}
