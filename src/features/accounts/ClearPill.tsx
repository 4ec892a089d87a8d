import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { ChipButton, type ChipButtonProps } from '@/kit/buttons/ChipButton';

/** A button without a filling: the picture behind it shows through. */
export const ClearPill = (button: ChipButtonProps) => (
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
