import { ButtonColors } from '@/common/styles/colors';
import { BaseButtonWithoutPublicConstants as BaseButton, type BaseButtonProps } from './BaseButton';
import { publicConstantsForButtons } from './buttonStyles';

export type ChipButtonProps = Omit<BaseButtonProps, 'borderRadius' | 'outlineColor'>;

/** The pill that most screens use for their actions. */
const Chip = ({ color = ButtonColors.DARK_BLUE, type = 'FILLED', ...props }: ChipButtonProps) => (
  <BaseButton
    {...props}
    color={color}
    type={type}
    borderRadius={100}
    outlineColor={type === 'FILLED' ? undefined : color}
  />
);
Chip.displayName = 'ChipButton';

export const ChipButton = Object.assign(Chip, publicConstantsForButtons);
