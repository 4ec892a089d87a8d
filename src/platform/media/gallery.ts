import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { uriOf } from '@/platform/files/paths';

const lastAndroidThatAsks = 29;

/** Newer Androids let every app add pictures. */
export const maySave = async (): Promise<boolean> =>
  (Platform.OS === 'android' && Platform.Version > lastAndroidThatAsks) ||
  (await requestPermissionsAsync(true)).granted;

/** Into the system's picture library. */
export async function save(path: string): Promise<void> {
  await Asset.create(uriOf(path));
}
