import { getSafeBorderRadiusStyle } from '@/common/styles/screenUtils';

/** Square on Android. */
export const rounded = getSafeBorderRadiusStyle(4);

/** Square on Android's phones only. */
export const roundedIf = (isBig: boolean) => (isBig ? { borderRadius: 4 } : rounded);
