import { isChromebook } from '@/common/styles/screenUtils';
import { Platform } from '@/platform/Platform';
import { getStatusBarHeight } from '@/platform/systemBars';

/** The room that a header leaves above its content, also for the status bar if the safe area leaves none. */
export function getTopPadding() {
  if (isChromebook()) return 11;
  const statusBarHeight = getStatusBarHeight();
  if (Platform.OS === 'android') return statusBarHeight;
  return statusBarHeight > 0 ? statusBarHeight + 5 : 11;
}
