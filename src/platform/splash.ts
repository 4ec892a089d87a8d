import * as SplashScreen from 'expo-splash-screen';

/** Called while the entry loads: the picture stays until `hide`. */
export function keep(): void {
  // It fails only when the picture has gone already.
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export const hide = (): void => SplashScreen.hide();
