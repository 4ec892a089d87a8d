import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { EmailInput as EmailField } from '../../EmailInput';
import { StyledText } from '../../StyledText';
import { StepField, stepInput } from '../StepField';

interface EmailStepInputProps {
  email: string;
  emailConfirmation: string;
  /** Whether an account has this address already. */
  emailExists: boolean;
  emailErrorMessage?: string;
  isRequired: boolean;
  productName: string;
  handleEmailChange(text: string): void;
  handleEmailConfirmationChange(text: string): void;
  onExistentAccountPress(): void;
}

/** The student's address, typed twice. */
export function EmailStepInput({
  email,
  emailConfirmation,
  emailExists,
  emailErrorMessage,
  isRequired,
  productName,
  handleEmailChange,
  handleEmailConfirmationChange,
  onExistentAccountPress,
}: EmailStepInputProps) {
  const optional = isRequired ? '' : ' (opcional)';
  const isConfirmed = !emailConfirmation || emailConfirmation === email;
  return (
    <>
      <StepField
        errorMessage={emailExists ? drawInUse(onExistentAccountPress) : emailErrorMessage}
        help={
          isRequired
            ? `Digite o e-mail de estudante para acessar o ${productName}`
            : `Caso deseje, adicione o e-mail de estudante para acessar o ${productName}`
        }
      >
        <EmailField
          {...stepInput}
          extraStyles={styles.input}
          onChange={handleEmailChange}
          placeholder={`e-mail do(a) estudante${optional}`}
          value={email}
        />
      </StepField>
      <StepField
        errorMessage={isConfirmed ? undefined : 'A confirmação deve ser idêntica ao e-mail'}
        help="Confirme seu e-mail de estudante"
      >
        <EmailField
          {...stepInput}
          extraStyles={styles.input}
          onChange={handleEmailConfirmationChange}
          placeholder={`confirme o e-mail do(a) estudante${optional}`}
          value={emailConfirmation}
        />
      </StepField>
    </>
  );
}

/** Not a component: `FormField` looks for the texts of an error to read them out, and finds none in a component. */
const drawInUse = (onPress: () => void) => (
  <StyledText style={styles.inUse}>
    Este e-mail já está em uso. Utilize outro ou{' '}
    <StyledText accessibilityRole="link" onPress={onPress} style={styles.link}>
      acesse a conta existente
    </StyledText>
    .
  </StyledText>
);

const styles = styleSheet.create({
  // In this size small phones show the long placeholders whole.
  input: { fontSize: 15, paddingRight: 0 },
  inUse: { color: colors.ERROR_RED, fontFamily: 'Lato-Italic', textAlign: 'center' },
  link: { fontFamily: 'Lato-Italic', textDecorationLine: 'underline' },
});
