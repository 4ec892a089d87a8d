import { isChromebook } from '@/common/styles/screenUtils';
import { Platform } from '@/platform/Platform';
import { getStatusBarHeight } from '@/platform/systemBars';

/** From the upper edge of the safe area to the content of a header. */
export function getTopPadding() {
  if (isChromebook()) return 11;
  const statusBarHeight = getStatusBarHeight();
  if (Platform.OS === 'android') return statusBarHeight;
  return statusBarHeight > 0 ? statusBarHeight + 5 : 11;
}
