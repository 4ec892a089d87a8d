import { signupWithTokenEmailAndPassword, updateName } from '@/actions/signup';
import { isFullNameValid } from '@/common/accountRules';
import { captureMessage } from '@/common/reports/captureException';
import { TextInput } from '@/kit/forms/TextInput';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { AuthenticationStepContainer } from './AuthenticationStepContainer';
import { GuardianInfoAdvise } from './GuardianInfoAdvise';
import { StepField, stepInput } from './StepField';
import { useAuthenticationFlow } from './useAuthenticationFlow';

/** Asks for the new student's name, and creates the account. Then no earlier step can be reached any more. */
export function StudentNameScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { nextScreen, isGreaterThan12 } = useAuthenticationFlow('AuthenticationStudentNameStep');
  const name = useAppSelector((state) => state.signup.fullName);
  const [isSending, send] = useSending();
  const errorMessage = isFullNameValid(name) ? undefined : 'Nome deve incluir sobrenome';

  const createAccount = () =>
    send(async (navigator) => {
      const { email, username, fullName, inviteToken, password, guardianEmail, guardianFullName } = getState().signup;
      const account = { email, username, name: fullName, password, guardianEmail, guardianFullName };
      try {
        const isIn = await dispatch(
          signupWithTokenEmailAndPassword({ token: inviteToken, ...account }, navigator.isOnTop),
        );
        if (isIn && nextScreen) navigator.reset({ screen: nextScreen });
      } catch {
        captureMessage('Could not send data on signup flow', { tags: { location: 'StudentNameScene' } });
        dispatch(triggerNotification('Não foi possível enviar os dados. Por favor tente novamente!', 'error'));
      }
    });

  return (
    <AuthenticationStepContainer
      buttonsData={[
        { label: 'Voltar', disabled: isSending, onPress: () => navigator.pop() },
        {
          label: 'Continuar',
          type: 'FILLED',
          disabled: !!errorMessage,
          loading: isSending,
          onPress: createAccount,
        },
      ]}
      title="Qual o nome completo do(a) estudante."
    >
      {!isGreaterThan12 && <GuardianInfoAdvise />}
      <StepField errorMessage={name && errorMessage} help="Digite o nome completo do(a) estudante">
        <TextInput
          {...stepInput}
          onChange={(text) => dispatch(updateName(text))}
          placeholder="nome completo"
          value={name}
        />
      </StepField>
    </AuthenticationStepContainer>
  );
}
