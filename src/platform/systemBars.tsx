import { type ReactNode, useMemo, useSyncExternalStore } from 'react';
import { StatusBar, View } from 'react-native';
import {
  initialWindowMetrics,
  SafeAreaProvider,
  useSafeAreaFrame,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';
import { createListeners } from './listeners';
import { Platform } from './Platform';
import { type Insets, isLeftToHeaders, leaveToHeaders, plainStatusBar } from './statusBarRoom';

export type StatusBarLook = {
  hidden?: boolean;
  fade?: boolean;
  /** The bar's icons: "default" for a light screen, "light" for a dark one. */
  icons?: 'default' | 'light';
  color?: string;
};
export type { Insets };

const isAndroid = Platform.OS === 'android';

const atStart = initialWindowMetrics?.insets ?? { top: 0, left: 0, right: 0, bottom: 0 };
const onIos = isLeftToHeaders('ios', atStart) ? plainStatusBar : 0;

/**
 * The least top inset. An iPad that is turned while a video hides the status bar doesn't tell when the bar is back.
 * Without this limit, the clock would then lie on the headers.
 */
const lowestTop = Platform.isPad ? atStart.top : 0;

/**
 * On Android, the greatest height so far, since a video may hide the bar. `StatusBar.currentHeight` can't be used: it
 * stays 0 if it is read too early.
 */
let barHeight = isAndroid ? atStart.top : onIos;

/** What headers leave free above their content: 0 where the safe area has done so. */
export const getStatusBarHeight = (): number => barHeight;

let look: StatusBarLook = {};
const changes = createListeners<[]>();

/** How many notices and videos cover the bar. */
let covers = 0;

/** Hides the bar under a notice or a video. The function it gives ends that: then the bar is as the screen wants it. */
export function coverStatusBar(): () => void {
  covers += 1;
  StatusBar.setHidden(true, 'none');
  let isOver = false;
  return () => {
    if (isOver) return;
    isOver = true;
    covers -= 1;
    if (covers === 0) StatusBar.setHidden(look.hidden ?? false, 'fade');
  };
}

/** Fields that are not given stay as they are. */
export function setStatusBar(to: StatusBarLook): void {
  if (to.hidden !== undefined && covers === 0) StatusBar.setHidden(to.hidden, to.fade ? 'fade' : 'none');
  if (to.icons) StatusBar.setBarStyle(to.icons === 'light' ? 'light-content' : 'default');
  look = { ...look, ...to };
  changes.tell();
}

/** Draws a colour behind the status bar, since Android takes no colour for the bar itself. */
export function StatusBarBackdrop(): ReactNode {
  const { hidden, color } = useSyncExternalStore(changes.add, () => look);
  if (!isAndroid || hidden || !color) return null;
  return (
    <View
      pointerEvents="none"
      style={{ position: 'absolute', top: 0, left: 0, right: 0, height: barHeight, backgroundColor: color }}
    />
  );
}

export const InsetsProvider = ({ children }: { children: ReactNode }): ReactNode => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>
);

export function useInsets(): Insets {
  const insets = useSafeAreaInsets();
  if (isAndroid) barHeight = Math.max(barHeight, insets.top);
  return useMemo(() => leaveToHeaders(Platform.OS, { ...insets, top: Math.max(insets.top, lowestTop) }), [insets]);
}

/** From edge to edge. On older Androids, React Native's `Dimensions` lack the parts under bars and cameras. */
export const useWindowWidth = (): number => useSafeAreaFrame().width;
