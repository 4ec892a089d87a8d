import type { ReactNode } from 'react';
import { device } from '@/platform/pretend/pretend';
import type { Insets, StatusBarLook } from './systemBars';

/** As on a phone: no title touches the edge. */
export const statusBarHeight: number = device.os === 'android' ? 24 : 0;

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

export const useInsets = (): Insets => device.insets;
