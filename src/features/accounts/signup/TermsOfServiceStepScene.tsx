import { signupWithTokenEmailAndPassword } from '@/actions/signup';
import { captureMessage } from '@/common/reports/captureException';
import { readRefusal } from '@/data/network/readRefusal';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { TermsOfServiceStep } from './TermsOfServiceStep';
import { useAuthenticationFlow } from './useAuthenticationFlow';

/** An existing account whose owner has typed an invitation code. */
export interface InvitedAccount {
  /** E-mail address or user name. */
  userAccount: string;
  /** Given where the password was checked without signing in. */
  getAccountToken?(): string | undefined;
}

interface TermsOfServiceStepSceneProps {
  navigator: ScreenNavigator;
  /** The account that uses the code once the terms are accepted. Without it, the steps to a new account follow. */
  account?: InvitedAccount;
}

export function TermsOfServiceStepScene({ navigator, account }: TermsOfServiceStepSceneProps) {
  const dispatch = useAppDispatch();
  const { nextScreen, productName } = useAuthenticationFlow('TermsOfServiceStep');
  const { inviteToken, year } = useSignupAtOpening();
  const [isSending, send] = useSending();

  const activate = ({ userAccount, getAccountToken }: InvitedAccount) =>
    send(async (navigator) => {
      const name = userAccount.includes('@') ? { email: userAccount } : { username: userAccount };
      const activation = { token: inviteToken, accountToken: getAccountToken?.(), ...name };
      try {
        const isIn = await dispatch(signupWithTokenEmailAndPassword(activation, navigator.isOnTop));
        if (isIn) navigator.reset({ screen: 'AuthenticationStudentGroupStep' });
      } catch (error) {
        explain(error);
      }
    });

  const explain = (error: unknown) => {
    const isActivatedAlready = readRefusal(error).status === 409;
    const report = isActivatedAlready ? 'User already activated' : 'Could not send data on signup flow';
    const ofYear = year ? ` do ano de ${year}` : '';
    const message = isActivatedAlready
      ? `Você já possui um material ativo${ofYear} em sua conta. Caso necessário, contate nosso suporte.`
      : 'Erro ao realizar cadastro. Tente novamente.';
    captureMessage(report, { tags: { location: 'TermsOfServiceStepScene' } });
    dispatch(triggerNotification(message, 'error'));
  };

  const goOn = () => {
    if (account) activate(account);
    else if (nextScreen) navigator.push({ screen: nextScreen });
  };

  return (
    <TermsOfServiceStep
      isSending={isSending}
      onBackPress={() => navigator.pop()}
      onNextPress={goOn}
      productName={productName}
    />
  );
}
