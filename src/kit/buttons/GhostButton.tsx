import { ButtonColors, colors, hexToRGBA } from '@/common/styles/colors';
import { BaseButtonWithoutPublicConstants as BaseButton, type BaseButtonProps } from './BaseButton';
import type { ButtonState, ColorSet } from './buttonStyles';

type GhostButtonProps = Omit<
  BaseButtonProps,
  | 'type'
  | 'color'
  | 'borderRadius'
  | 'paddingHorizontal'
  | 'maskColor'
  | 'outlineColor'
  | 'customGetColorsForStateAndType'
>;

const lit = hexToRGBA(colors.LIGHT_BLUE, 0.65);
const labelColor = ButtonColors.DARK_BLUE;

const colorSets: Record<ButtonState, ColorSet> = {
  NORMAL: { labelColor, backgroundColor: colors.TRANSPARENT, borderColor: colors.TRANSPARENT },
  HOVERED: { labelColor, backgroundColor: lit, borderColor: colors.TRANSPARENT },
  FOCUSED: { labelColor, backgroundColor: lit, borderColor: labelColor },
  LOADING: { labelColor, backgroundColor: lit, borderColor: labelColor },
  DISABLED: {
    labelColor: colors.NEUTRAL_DARK,
    backgroundColor: colors.TRANSPARENT,
    borderColor: colors.TRANSPARENT,
  },
};

/** A borderless text button for secondary actions. */
export const GhostButton = (props: GhostButtonProps) => (
  <BaseButton
    {...props}
    type="TEXT_ONLY"
    borderRadius={100}
    paddingHorizontal={16}
    customGetColorsForStateAndType={(_color, _mask, _outline, state) => colorSets[state]}
  />
);
