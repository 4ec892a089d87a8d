import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { isUsernameValid } from '@/common/accountRules';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { TextInput } from '@/kit/forms/TextInput';
import { StepField, stepInput } from '../StepField';

interface UsernameInputProps {
  studentUsername: string;
  usernameErrorMessage?: string;
  isRequired: boolean;
  isUsernameAvailable: boolean;
  isValidatingUsername: boolean;
  handleUsernameChange(text: string): void;
  onUsernameVerificationButtonPress(): void;
}

export const UsernameInput = ({
  studentUsername,
  usernameErrorMessage,
  isRequired,
  isUsernameAvailable,
  isValidatingUsername,
  handleUsernameChange,
  onUsernameVerificationButtonPress,
}: UsernameInputProps) => (
  <StepField
    errorMessage={studentUsername && usernameErrorMessage}
    help={
      isRequired
        ? 'Insira um nome de usuário fácil de lembrar!'
        : 'Crie um nome de usuário para acessar a conta (opcional)'
    }
  >
    <TextInput
      {...stepInput}
      autoCapitalize="none"
      autoCorrect={false}
      extraStyles={[styles.input, !studentUsername && styles.placeholder]}
      extraToRenderOnRight={
        <ChipButton
          allowFontScaling={false}
          color={isUsernameAvailable ? colors.PALE_NEW_GREEN : colors.LIGHT_BLUE}
          disabled={!isUsernameValid(studentUsername)}
          icon={<MaterialCommunityIcons name="check" />}
          iconSide="right"
          label={isUsernameAvailable ? 'CHECADO' : 'CHECAR'}
          loading={isValidatingUsername}
          loadingLabel="CHECANDO..."
          maskColor={isUsernameAvailable ? colors.NEW_GREEN : colors.DARK_BLUE}
          onPress={onUsernameVerificationButtonPress}
          size="MINIATURE"
        />
      }
      onChange={handleUsernameChange}
      placeholder="nome de usuário do(a) estudante"
      value={studentUsername}
    />
  </StepField>
);

const styles = styleSheet.create({
  input: { height: 38, paddingRight: 140 },
  // In this size small phones show the whole placeholder beside the button.
  placeholder: { fontSize: 13, paddingRight: 112 },
});
