import { isChromebook, isIPhoneX } from '@/common/styles/screenUtils';
import { Platform } from '@/platform/Platform';
import { statusBarHeight } from '@/platform/systemBars';

/** Room for the status bar, which only devices with a notch leave to the safe area. */
export function getTopPadding() {
  if (isChromebook()) return 11;
  if (Platform.OS === 'android') return statusBarHeight;
  return Platform.OS === 'ios' && !isIPhoneX() ? 25 : 11;
}
