import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { uriOf } from '@/platform/files/paths';

const lastAndroidThatAsks = 29;

/** Android 10 and older ask here, iOS while saving. */
export const maySave = async (): Promise<boolean> =>
  Platform.OS !== 'android' || Platform.Version > lastAndroidThatAsks || (await requestPermissionsAsync(true)).granted;

/** Into the system's picture library. */
export async function save(path: string): Promise<void> {
  if (Platform.OS === 'ios') await requestPermissionsAsync(true);
  await Asset.create(uriOf(path));
}
