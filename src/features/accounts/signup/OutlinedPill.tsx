import { colors } from '@/common/colors';
import { GradientChipButton } from '@/ui/buttons';
import { StyledText } from '../StyledText';

interface OutlinedPillProps {
  label: string;
  color?: string;
  borderWidth?: number;
  width?: number;
  disabled?: boolean;
  onPress(): void;
}

const clear = [colors.TRANSPARENT, colors.TRANSPARENT];

export const OutlinedPill = ({
  label,
  color = colors.NEUTRAL_LIGHTEST,
  borderWidth = 2,
  disabled,
  ...button
}: OutlinedPillProps) => (
  <GradientChipButton
    {...button}
    colors={clear}
    disabled={disabled}
    extraStyle={{ borderColor: color, borderWidth, maxWidth: '100%', opacity: disabled ? 0.5 : 1 }}
  >
    <StyledText cut="Bold" style={{ color, fontSize: 16 }}>
      {label}
    </StyledText>
  </GradientChipButton>
);
