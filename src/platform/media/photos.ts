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

/** After "denied" the app may ask again, after "blocked" it can't. */
export type Access = 'granted' | 'limited' | 'denied' | 'blocked';
export type Source = 'camera' | 'library';

function accessOf(answer: MediaLibraryPermissionResponse): Access {
  if (answer.accessPrivileges === 'limited') return 'limited';
  if (answer.granted) return 'granted';
  return answer.canAskAgain ? 'denied' : 'blocked';
}

export async function access(to: Source): Promise<Access> {
  const found = accessOf(await (to === 'camera' ? getCameraPermissionsAsync() : getMediaLibraryPermissionsAsync()));
  // On Android "blocked" may also mean that a permission "only this time" is over. Only asking again shows it.
  return found === 'blocked' && Platform.OS === 'android' ? 'denied' : found;
}

export const ask = async (to: Source): Promise<Access> =>
  accessOf(await (to === 'camera' ? requestCameraPermissionsAsync() : requestMediaLibraryPermissionsAsync()));

function fail(error: unknown): never {
  const code = error instanceof Error && 'code' in error ? String(error.code) : 'unknown';
  throw new PickError(/permission/i.test(code) ? 'permission' : code, error instanceof Error ? error.message : '');
}

/** The picker's own folder. The camera saves its pictures here, and the picker keeps here the photos that it gives. */
const pickerFolder = `${folders.cache}/ImagePicker`;
let picksUnderWay = 0;

/**
 * Whether a picker is open. If Android closes the app's screens behind a picker, this stays true: no other picker opens
 * until the app is restarted.
 */
export const isPicking = () => picksUnderWay > 0;

/** JPEGs within the bounds, in the order picked; null when the user cancelled. */
export async function pick(from: Source, options: PhotoSettings & { maxPhotos?: number }): Promise<Photo[] | null> {
  picksUnderWay += 1;
  try {
    // Otherwise `takeReturned` might find photos of an earlier pick there.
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
        // Otherwise an iPhone may give screenshots with more colours than a JPEG takes, and `keepPhoto` fails.
        preferredAssetRepresentationMode: Representation.Compatible,
      })
  ).catch(fail);
  return result.canceled ? null : keepAll(result.assets.slice(0, maxPhotos), bounds);
}

/** What was picked when the app ended behind the picker. */
export async function takeReturned(bounds: PhotoSettings): Promise<Photo[]> {
  const result = await getPendingResultAsync();
  if (result && 'assets' in result && result.assets) return keepAll(result.assets, bounds);
  // The picker knows the pick if Android closed only the screen. If it ended the whole app, just the files are left.
  const names = await list(pickerFolder);
  const files = names.map(async (name) => {
    const path = `${pickerFolder}/${name}`;
    return { uri: uriOf(path), size: (await look(path))?.size ?? 0 };
  });
  const taken = (await Promise.all(files)).filter(({ size }) => size > 0);
  // The camera's picture may lie there beside the picker's copy of it. Both have the same size.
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
    // This is the picker's own copy, in full size. Nobody needs it any more.
    if (path.startsWith(`${folders.cache}/`)) await remove(path);
  }
  return photos;
}
