import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { EmailInput } from '../EmailInput';
import { PasswordInput } from '../PasswordInput';
import { StyledText } from '../StyledText';
import { AuthenticationStepContainer } from './AuthenticationStepContainer';
import { StepField, stepInput } from './StepField';

interface SigninEmailFormProps {
  email: string;
  password: string;
  isNextButtonDisabled: boolean;
  /** Whether the service has refused what is typed. */
  shouldDisplayWarning: boolean;
  onEmailChange(text: string): void;
  onPasswordChange(text: string): void;
  onNextPress(): void;
  onBackPress(): void;
  onPressForgotPassword(): void;
}

export const SigninEmailForm = ({
  email,
  password,
  isNextButtonDisabled,
  shouldDisplayWarning,
  onEmailChange,
  onPasswordChange,
  onNextPress,
  onBackPress,
  onPressForgotPassword,
}: SigninEmailFormProps) => (
  <AuthenticationStepContainer
    buttonsData={[
      { label: 'Voltar', onPress: onBackPress },
      { label: 'Continuar', type: 'FILLED', disabled: isNextButtonDisabled, onPress: onNextPress },
    ]}
    subsubtitle="Lembre de usar o mesmo login e senha para continuar com seus materiais e histórico."
    subtitle="Para continuar acesse com seus dados de estudante"
    subtitleStyle={styles.subtitle}
    title="Estamos animados para mais um ano com você!"
    titleStyle={styles.title}
  >
    <StepField
      errorMessage={shouldDisplayWarning && ' '}
      help="Digite seu e-mail (ou nome de usuário) mais recente"
      showAlertIcon={false}
    >
      <EmailInput {...stepInput} onChange={onEmailChange} placeholder="e-mail ou nome de usuário" value={email} />
    </StepField>
    <StepField
      errorMessage={
        shouldDisplayWarning && (
          <StyledText accessibilityRole="link" cut="Bold" onPress={onPressForgotPassword} style={styles.link}>
            Esqueceu a senha?
          </StyledText>
        )
      }
      help="Digite sua senha mais recente"
    >
      <PasswordInput
        {...stepInput}
        onChange={onPasswordChange}
        placeholder="senha"
        showLabel={false}
        value={password}
      />
    </StepField>
  </AuthenticationStepContainer>
);

const styles = styleSheet.create({
  title: { fontSize: 24 },
  subtitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  link: { textDecorationLine: 'underline' },
});
