import { uniqBy } from 'es-toolkit';
import {
  getCameraPermissionsAsync,
  getMediaLibraryPermissionsAsync,
  getPendingResultAsync,
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaLibraryPermissionResponse,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { folders, list, look, pathOf, remove } from '@/platform/files/files';
import { uriOf } from '@/platform/files/paths';
import { Platform } from '@/platform/Platform';
import { keepPhoto, type Photo, type PhotoSettings } from './keepPhoto';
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

export async function access(to: Source): Promise<Access> {
  const found = accessOf(await (to === 'camera' ? getCameraPermissionsAsync() : getMediaLibraryPermissionsAsync()));
  // To Android, whoever allowed it "only this time" looks like one who refused for good. Asking tells.
  return found === 'blocked' && Platform.OS === 'android' ? 'denied' : found;
}

export const ask = async (to: Source): Promise<Access> =>
  accessOf(await (to === 'camera' ? requestCameraPermissionsAsync() : requestMediaLibraryPermissionsAsync()));

function fail(error: unknown): never {
  const code = error instanceof Error && 'code' in error ? String(error.code) : 'unknown';
  throw new PickError(/permission/i.test(code) ? 'permission' : code, error instanceof Error ? error.message : '');
}

/** The package puts here what it gives, and has the camera write here. */
const pickerFolder = `${folders.cache}/ImagePicker`;
let picksUnderWay = 0;

/** Also for good, once Android has ended the screen behind the picker. */
export const isPicking = () => picksUnderWay > 0;

/** JPEGs within the bounds, in the order picked; null when the user cancelled. */
export async function pick(from: Source, options: PhotoSettings & { maxPhotos?: number }): Promise<Photo[] | null> {
  picksUnderWay += 1;
  try {
    // What lies there after this pick shall be of this pick.
    if (picksUnderWay === 1) await remove(pickerFolder).catch(() => undefined);
    return await launch(from, options);
  } finally {
    picksUnderWay -= 1;
  }
}

async function launch(from: Source, { maxPhotos = 1, ...bounds }: PhotoSettings & { maxPhotos?: number }) {
  const result = await (from === 'camera'
    ? launchCameraAsync({ mediaTypes: 'images' })
    : launchImageLibraryAsync({
        mediaTypes: 'images',
        allowsMultipleSelection: maxPhotos > 1,
        selectionLimit: maxPhotos,
        orderedSelection: true,
        // An iPhone may hold its screenshots in more colours than they can be made smaller with.
        preferredAssetRepresentationMode: Representation.Compatible,
      })
  ).catch(fail);
  return result.canceled ? null : keepAll(result.assets.slice(0, maxPhotos), bounds);
}

/** What was picked when the app ended behind the picker. */
export async function takeReturned(bounds: PhotoSettings): Promise<Photo[]> {
  const result = await getPendingResultAsync();
  if (result && 'assets' in result && result.assets) return keepAll(result.assets, bounds);
  // The package knows of a pick when Android closed the screen, and of none when it ended the whole app.
  const names = await list(pickerFolder);
  const files = names.map(async (name) => {
    const path = `${pickerFolder}/${name}`;
    return { uri: uriOf(path), size: (await look(path))?.size ?? 0 };
  });
  const taken = (await Promise.all(files)).filter(({ size }) => size > 0);
  // The camera's picture may lie there beside the package's copy of it.
  return keepAll(
    uniqBy(taken, ({ size }) => size),
    bounds,
  );
}

type Picked = Pick<ImagePickerAsset, 'uri' | 'fileName'>;

async function keepAll(assets: Picked[], bounds: PhotoSettings): Promise<Photo[]> {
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
