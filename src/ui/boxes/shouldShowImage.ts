import { getLettersScale } from '@/common/styles/getLettersScale';
import { isBigScreen } from '@/common/styles/screenUtils';

/** On phones a box's header has room for its picture only if letters are not enlarged, and not in miniatures. */
export const shouldShowImage = (scale: number) => isBigScreen() || (scale >= 1 && getLettersScale(scale) <= 1);
