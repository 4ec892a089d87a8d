import { getLettersScale } from '@/common/styles/getLettersScale';
import { isBigScreen } from '@/common/styles/screenUtils';

/** On phones, large letters need the room of the picture in a box's header. Miniatures have none. */
export const shouldShowImage = (scale: number) => isBigScreen() || (scale >= 1 && getLettersScale(scale) <= 1);
