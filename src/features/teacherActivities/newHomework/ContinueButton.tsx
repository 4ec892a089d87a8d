import { colors } from '@/common/styles/colors';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';

interface ContinueButtonProps {
  disabled: boolean;
  onPress(): void;
  testID?: string;
}

/** On to the next page of the wizard. */
export const ContinueButton = (props: ContinueButtonProps) => (
  <DEPRECATED_TextButton {...props} style={{ paddingHorizontal: 16 }} text="CONTINUAR" textColor={colors.BLUE} />
);
