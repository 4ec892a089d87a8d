import { getSafeBorderRadiusStyle } from '@/common/styles/screenUtils';

/** Rounded corners, but square ones on Android. */
export const rounded = getSafeBorderRadiusStyle(4);

/** Rounded corners, but square ones on Android's phones. */
export const roundedIf = (isBig: boolean) => (isBig ? { borderRadius: 4 } : rounded);
