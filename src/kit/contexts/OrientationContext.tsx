import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { isBigScreen } from '@/common/styles/screenUtils';

export type Orientation = { orientation: 'PORTRAIT' | 'LANDSCAPE'; windowWidth: number; windowHeight: number };

const orientationOf = (width: number, height: number): Orientation => ({
  orientation: width > height ? 'LANDSCAPE' : 'PORTRAIT',
  windowWidth: width,
  windowHeight: height,
});

const atStart = Dimensions.get('window');

export const OrientationContext = createContext(orientationOf(atStart.width, atStart.height));

/** Keeps the context in step with the size of the window, which also changes when the device turns. */
export function OrientationProvider({ children }: { children: ReactNode }) {
  const { width, height } = useWindowDimensions();
  const value = useMemo(() => orientationOf(width, height), [width, height]);
  return <OrientationContext value={value}>{children}</OrientationContext>;
}

/** Whether the screen is big. The component that asks is drawn again whenever the size of the window changes. */
export function useIsBigScreen() {
  useContext(OrientationContext);
  return isBigScreen();
}
