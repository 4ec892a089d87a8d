import { Linking } from 'react-native';
import { webAddress } from '@/platform/network/webAddress';
import { guarded, type Stop } from './listeners';

/** The address that opened the app, if one did. */
export const initial = async (): Promise<string | null> => (await Linking.getInitialURL()) ?? null;

export function onLink(run: (url: string) => void): Stop {
  const tell = guarded(run);
  const subscription = Linking.addEventListener('url', ({ url }) => tell(url));
  return () => subscription.remove();
}

/** Takes http and https only; rejects when nothing on the device opens it. */
export async function openOutside(address: string): Promise<void> {
  const url = webAddress(address);
  // The system's own error holds the address, which may be the key to a meeting, and errors are reported.
  await Linking.openURL(url).catch(() => {
    throw new Error('Nothing on the device opens the address');
  });
}

export const openSettings = (): Promise<void> => Linking.openSettings();
