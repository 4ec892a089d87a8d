export type Insets = { top: number; left: number; right: number; bottom: number };

/** The height of the status bar on iOS devices without a notch, in points. */
export const plainStatusBar = 20;

/** Whether headers make room for the status bar. On iOS, the safe area does so for a notch or a higher bar. */
export const isLeftToHeaders = (os: string, { top, left, right }: Insets) =>
  os === 'android' || Math.max(top, left, right) <= plainStatusBar;

export const leaveToHeaders = (os: string, insets: Insets): Insets =>
  isLeftToHeaders(os, insets) && insets.top > 0 ? { ...insets, top: 0 } : insets;
