export type Insets = { top: number; left: number; right: number; bottom: number };

/** The status bar of iOS devices without a notch. In points. */
export const plainStatusBar = 20;

/** Whether each header makes room for the status bar. Where more than the bar lies there, the safe area does. */
export const isLeftToHeaders = (os: string, { top, left, right }: Insets) =>
  os === 'android' || Math.max(top, left, right) <= plainStatusBar;

export const leaveToHeaders = (os: string, insets: Insets): Insets =>
  isLeftToHeaders(os, insets) && insets.top > 0 ? { ...insets, top: 0 } : insets;
