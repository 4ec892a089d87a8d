import * as SplashScreen from 'expo-splash-screen';
import { Platform } from 'react-native';

/** Called while the entry loads: the picture stays until `hide`. */
export function keep(): void {
  // It fails only when the picture has gone already.
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export function hide(): void {
  // Android 12 and 13: once somebody has left the starting app, the package no longer listens for the picture that it is
  // to take away, and that would lie over the app for good. Any options make it listen again. Its version 58 mends it.
  if (Platform.OS === 'android' && Platform.Version >= 31 && Platform.Version <= 33) SplashScreen.setOptions({});
  SplashScreen.hide();
}
