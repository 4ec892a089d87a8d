import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import background from '@/img/background/forgotPasswordMobile.png';
import { BackButton } from '@/kit/buttons/iconButtons';
import { useSpoken } from '@/kit/feedback/LiveText';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { HelpChip } from '../HelpChip';
import { Logo } from '../Logo';
import { SignOnBackground } from '../SignOnBackground';
import { SignOnButton } from '../SignOnButton';
import { SignOnInput } from '../SignOnInput';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';

interface ResetPasswordProps {
  userAccount: string;
  errorMessage?: string;
  isLoading: boolean;
  onBack(): void;
  onHelpRequested(): void;
  onResetPasswordRequested(account: string): void;
  onTextChange(text: string): void;
}

export function ResetPassword({
  userAccount,
  errorMessage,
  isLoading,
  onBack,
  onHelpRequested,
  onResetPasswordRequested,
  onTextChange,
}: ResetPasswordProps) {
  useSpoken(errorMessage ?? '');
  const account = userAccount.trim();
  const submit = () => {
    if (account) onResetPasswordRequested(account);
  };
  return (
    <SignOnBackground backgroundImgSrc={background}>
      <ToolbarHeader
        bgColor={colors.TRANSPARENT}
        leftIcon={<BackButton onPress={onBack} />}
        rightIcon={
          <View style={styles.help}>
            <HelpChip onPress={onHelpRequested} />
          </View>
        }
      />
      <View style={signOnStyles.content}>
        <Logo />
        <StyledText cut="Light" style={signOnStyles.title}>
          Esqueceu a senha?
        </StyledText>
        <StyledText style={signOnStyles.text}>Não tem problema, é só dizer seu nome de usuário ou email</StyledText>
        <View style={signOnStyles.form}>
          <SignOnInput
            icon="drafts"
            hasError={!!errorMessage}
            keyboardType="email-address"
            onChangeText={onTextChange}
            onSubmitEditing={submit}
            placeholder="Nome de usuário ou email"
            testID="user-account-input"
            value={userAccount}
          />
          {!!errorMessage && (
            <StyledText accessibilityLiveRegion="polite" style={[signOnStyles.text, styles.error]}>
              {errorMessage}
            </StyledText>
          )}
        </View>
        <SignOnButton
          isDisabled={!account}
          isLoading={isLoading}
          label="Solicitar nova senha"
          onPress={submit}
          testID="to-reset-password-btn"
        />
      </View>
    </SignOnBackground>
  );
}

const styles = styleSheet.create({ help: { marginRight: 16 }, error: { color: colors.GOLD } });
