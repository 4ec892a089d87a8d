import { Dimensions } from 'react-native';
import { Platform } from '@/platform/Platform';
import { RNUtils } from '@/platform/RNUtils';
import { layoutConstants } from './layoutConstants';

const getWindow = () => Dimensions.get('window');

function getSides() {
  const { width, height } = getWindow();
  return { bigger: Math.max(width, height), smaller: Math.min(width, height) };
}

export function isBigScreen(): boolean {
  const { bigger, smaller } = getSides();
  return (
    bigger > layoutConstants.BIG_SCREEN_MIN_BIGGER_DIMENSION &&
    smaller > layoutConstants.BIG_SCREEN_MIN_SMALLER_DIMENSION
  );
}

export function isSmallerThanIPhone6(): boolean {
  const { bigger, smaller } = getSides();
  return (
    bigger < layoutConstants.IPHONE_6_MIN_BIGGER_DIMENSION && smaller < layoutConstants.IPHONE_6_MIN_SMALLER_DIMENSION
  );
}

export const allowDoubleColumnContent = () => getWindow().width > layoutConstants.NEW_CHAPTER_CONTENT_MIN_WIDTH;
export const isAboveResponsiveBreakPoint = () => getWindow().width >= 1024;
/** Every screen counts as narrow, also that of a tablet or a Chromebook. */
export const isScreenNarrow = () => true;
export const landscape = () => getWindow().width > getWindow().height;
export const isAndroid = () => Platform.OS === 'android';
export const isChromebook = () => RNUtils.isChromebook;
export const isIPad = () => Platform.OS === 'ios' && isBigScreen();

/** Rounded corners, but square ones on Android. */
export const getSafeBorderRadiusStyle = (borderRadius = 4) => ({ borderRadius, android: { borderRadius: 0 } });
