import * as SplashScreen from 'expo-splash-screen';

/** Keeps the start picture on the screen until `hide`. Called first of all: later the picture may be gone. */
export function keep(): void {
  // It fails only when the picture has gone already.
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export const hide = (): void => SplashScreen.hide();
