import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { device } from '@/platform/pretend/pretend';
import { type Insets, isLeftToHeaders, leaveToHeaders, plainStatusBar } from './statusBarRoom';
import type { StatusBarLook } from './systemBars';

const onIos = isLeftToHeaders('ios', device.insets) ? plainStatusBar : 0;

/** As high as on a phone, so that no title touches the edge. */
export const getStatusBarHeight = (): number => (device.os === 'android' ? 24 : onIos);

export function setStatusBar(to: StatusBarLook): void {
  Object.assign(device.statusBar, to);
}

export function coverStatusBar(): () => void {
  const { hidden = false } = device.statusBar;
  setStatusBar({ hidden: true });
  return () => setStatusBar({ hidden });
}

export const StatusBarBackdrop = (): ReactNode => null;

export const InsetsProvider = ({ children }: { children: ReactNode }): ReactNode => children;

export const useInsets = (): Insets => leaveToHeaders(device.os, device.insets);

export const useWindowWidth = (): number => useWindowDimensions().width;
