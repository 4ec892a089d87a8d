import {
  getCameraPermissionsAsync,
  getMediaLibraryPermissionsAsync,
  getPendingResultAsync,
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaLibraryPermissionResponse,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { folders, pathOf, remove } from '@/platform/files/files';
import { keepPhoto, type Photo, type PhotoBounds } from './keepPhoto';
import { PickError } from './PickError';

export { PickError } from './PickError';
export type { Photo };

/** "denied" may be asked again, "blocked" not. */
export type Access = 'granted' | 'limited' | 'denied' | 'blocked';
export type Source = 'camera' | 'library';

function accessOf(answer: MediaLibraryPermissionResponse): Access {
  if (answer.accessPrivileges === 'limited') return 'limited';
  if (answer.granted) return 'granted';
  return answer.canAskAgain ? 'denied' : 'blocked';
}

export const access = async (to: Source): Promise<Access> =>
  accessOf(await (to === 'camera' ? getCameraPermissionsAsync() : getMediaLibraryPermissionsAsync()));

export const ask = async (to: Source): Promise<Access> =>
  accessOf(await (to === 'camera' ? requestCameraPermissionsAsync() : requestMediaLibraryPermissionsAsync()));

function fail(error: unknown): never {
  const code = error instanceof Error && 'code' in error ? String(error.code) : 'unknown';
  throw new PickError(/permission/i.test(code) ? 'permission' : code, error instanceof Error ? error.message : '');
}

/** JPEGs within the bounds, in the order picked; null when the user cancelled. */
export async function pick(from: Source, { maxPhotos = 1, ...bounds }: PhotoBounds & { maxPhotos?: number }) {
  const result = await (from === 'camera'
    ? launchCameraAsync({ mediaTypes: 'images' })
    : launchImageLibraryAsync({
        mediaTypes: 'images',
        allowsMultipleSelection: maxPhotos > 1,
        selectionLimit: maxPhotos,
        orderedSelection: true,
      })
  ).catch(fail);
  return result.canceled ? null : keepAll(result.assets.slice(0, maxPhotos), bounds);
}

/** What was picked while Android had ended the app behind the picker; none elsewhere. */
export async function takeReturned(bounds: PhotoBounds): Promise<Photo[]> {
  const result = await getPendingResultAsync();
  return result && 'assets' in result && result.assets ? keepAll(result.assets, bounds) : [];
}

async function keepAll(assets: ImagePickerAsset[], bounds: PhotoBounds): Promise<Photo[]> {
  const photos: Photo[] = [];
  // One at a time, for the memory of cheap phones.
  for (const { uri, fileName } of assets) {
    const path = pathOf(uri);
    photos.push(await keepPhoto(path, fileName, bounds));
    // The picker's own copy, in full size.
    if (path.startsWith(`${folders.cache}/`)) await remove(path);
  }
  return photos;
}
