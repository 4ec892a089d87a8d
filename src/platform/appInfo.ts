import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { checkForUpdate } from 'expo-in-app-updates';

export const version = nativeApplicationVersion ?? '0.0.0';
export const build = nativeBuildVersion ?? '0';

/** False also when the store does not answer. */
export async function isNewerInStore(): Promise<boolean> {
  try {
    return (await checkForUpdate()).updateAvailable;
  } catch {
    return false;
  }
}
