import { isBigScreen } from '@/common/styles/screenUtils';
import { fontScales } from '@/common/utils';

/** On phones, large letters need the room of the picture in a box's header. */
export const shouldShowImage = (scale: number) => scale === fontScales.NORMAL.scale || isBigScreen();
