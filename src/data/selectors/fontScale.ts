import { isChromebook } from '@/common/styles/screenUtils';
import { fontScales } from '@/common/utils';
import { Platform } from '@/platform/Platform';
import type { AppState } from '@/store/appReducer';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';

/** Whether readers may choose the size of the letters. */
export const isFontScaleFeatureEnabled = (state: AppState) =>
  Platform.OS === 'web' || isChromebook() || isFeatureEnabled(state, 'accessibility/enable-font-scale');

/** The normal size while readers may not choose. What they chose before is kept, but does not count. */
export const getFontScale = (state: AppState) =>
  (isFontScaleFeatureEnabled(state) && state.fontScale) || fontScales.NORMAL.scale;
