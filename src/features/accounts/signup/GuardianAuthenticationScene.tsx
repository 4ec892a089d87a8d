import { useState } from 'react';
import { isEmailValid, isFullNameValid } from '@/common/accountRules';
import { TextInput } from '@/kit/forms/TextInput';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { EmailInput } from '../EmailInput';
import { AuthenticationStepContainer } from './AuthenticationStepContainer';
import { GuardianInfoAdvise } from './GuardianInfoAdvise';
import { StepField, stepInput } from './StepField';
import { stepButtons } from './stepButtons';
import { useAuthenticationFlow } from './useAuthenticationFlow';

export function GuardianAuthenticationScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const { nextScreen } = useAuthenticationFlow('AuthenticationGuardianStep');
  const name = useAppSelector((state) => state.signup.guardianFullName);
  const email = useAppSelector((state) => state.signup.guardianEmail);
  const [confirmation, setConfirmation] = useState('');

  const nameError = isFullNameValid(name) ? undefined : 'O nome deve incluir sobrenome';
  const emailError = isEmailValid(email) ? undefined : 'Email inválido, confira a digitação';
  const confirmationError =
    isEmailValid(confirmation) && confirmation === email ? undefined : 'A Confirmação deve ser idêntica ao email';

  return (
    <AuthenticationStepContainer
      buttonsData={stepButtons(navigator, nextScreen, !(nameError || emailError || confirmationError))}
      title="A ativação deve ser realizada pelo(a) responsável legal."
    >
      <GuardianInfoAdvise isGuardian />
      <StepField errorMessage={name && nameError} help="Digite o nome completo do(a) responsável">
        <TextInput
          {...stepInput}
          onChange={(guardianName) => dispatch({ type: 'UPDATE_GUARDIAN_NAME', guardianName })}
          placeholder="nome do(a) responsável"
          value={name}
        />
      </StepField>
      <StepField errorMessage={email && emailError} help="Digite o e-mail do(a) responsável">
        <EmailInput
          {...stepInput}
          onChange={(guardianEmail) => dispatch({ type: 'UPDATE_GUARDIAN_EMAIL', guardianEmail })}
          placeholder="e-mail do(a) responsável"
          value={email}
        />
      </StepField>
      <StepField errorMessage={confirmation && confirmationError} help="Confirme o e-mail do(a) responsável">
        <EmailInput
          {...stepInput}
          onChange={setConfirmation}
          placeholder="confirme e-mail do(a) responsável"
          value={confirmation}
        />
      </StepField>
    </AuthenticationStepContainer>
  );
}
