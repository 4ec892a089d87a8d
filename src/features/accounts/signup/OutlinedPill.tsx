import { colors } from '@/common/colors';
import { layoutConstants } from '@/common/layoutConstants';
import { ChipButton, type ChipButtonProps } from '@/ui/buttons/ChipButton';

/** On a dark picture, unless it gets another colour. */
export const OutlinedPill = (button: ChipButtonProps) => (
  <ChipButton
    allowFontScaling={false}
    color={colors.NEUTRAL_LIGHTEST}
    maskColor={colors.TRANSPARENT}
    size="LARGE"
    type="BORDERED"
    width={layoutConstants.SUBMIT_BUTTON_WIDTH}
    {...button}
  />
);
