import { colors } from '@/common/styles/colors';
import { SubmitButton } from '@/kit/buttons/SubmitButton';
import { StyledText } from './StyledText';

interface SignOnButtonProps {
  label: string;
  fontSize?: number;
  isLoading: boolean;
  isDisabled?: boolean;
  onPress(): void;
  testID: string;
}

/** Sends a form that lies over a `SignOnBackground`. */
export const SignOnButton = ({ label, fontSize = 20, isLoading, isDisabled, onPress, testID }: SignOnButtonProps) => (
  <SubmitButton
    buttonAction={onPress}
    buttonColors={buttonColors}
    disabled={isDisabled}
    loading={isLoading}
    testID={testID}
  >
    <StyledText cut="Bold" style={{ color: colors.NEUTRAL_LIGHTEST, fontSize }}>
      {label}
    </StyledText>
  </SubmitButton>
);

const buttonColors = [colors.BUTTON_BLUE_MEDIUM, colors.BUTTON_BLUE_MEDIUM];
