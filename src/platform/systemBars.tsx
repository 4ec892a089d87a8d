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
  /** Over a light screen as each system has them, or over a dark one. */
  icons?: 'default' | 'light';
  color?: string;
};
export type { Insets };

const isAndroid = Platform.OS === 'android';

const atStart = initialWindowMetrics?.insets ?? { top: 0, left: 0, right: 0, bottom: 0 };
const onIos = isLeftToHeaders('ios', atStart) ? plainStatusBar : 0;

/** An iPad that was turned while a video hid the bar doesn't tell that it is back: the clock would lie on the headers. */
const lowestTop = Platform.isPad ? atStart.top : 0;

/** Android's is the highest so far: a video may hide it. The toolkit's own stays 0 if it is read before the window stands. */
let barHeight = isAndroid ? atStart.top : onIos;

/** What headers leave free above their content: 0 where the safe area has done so. */
export const getStatusBarHeight = (): number => barHeight;

let look: StatusBarLook = {};
const changes = createListeners<[]>();

/** How many notices lie over it. */
let covers = 0;

/** Hides the bar under something that passes. What the screen asked for, also meanwhile, holds again afterwards. */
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

/** The bar's colour: Android draws the app behind the bar, and takes no colour for it. */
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

/** From edge to edge. Older Androids leave out of the toolkit's `Dimensions` what bars and cameras cover. */
export const useWindowWidth = (): number => useSafeAreaFrame().width;
