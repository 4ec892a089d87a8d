import { logout } from '@/actions/login';
import { openPage } from '@/actions/openPage';
import { resetSignup, signupWithTokenEmailAndPassword } from '@/actions/signup';
import { basicHelpMeUrl } from '@/common/addresses';
import { captureMessage } from '@/common/reports/captureException';
import { readRefusal } from '@/data/network/readRefusal';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import type { TagData } from '@/model/records/tags';
import { isInviteForSomeoneElse } from '@/model/signup/isInviteForSomeoneElse';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { InviteOverview } from './InviteOverview';
import { useAuthenticationFlow } from './useAuthenticationFlow';

interface InviteOverviewSceneProps {
  navigator: ScreenNavigator;
  /** E-mail address or user name. */
  userAccount: string;
  userFullName: string | null;
  userTags: TagData[] | null;
  /** Of an account that was proven without signing in. */
  getAccountToken?(): string | undefined;
}

/** Attaches an invitation to an account that exists already. */
export function InviteOverviewScene({
  navigator,
  userAccount,
  userFullName,
  userTags,
  getAccountToken,
}: InviteOverviewSceneProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { nextScreen } = useAuthenticationFlow('InviteOverview');
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const invite = useSignupAtOpening();
  const [isActivating, send] = useSending();

  const activate = () =>
    send(async (navigator) => {
      const account = userAccount.includes('@') ? { email: userAccount } : { username: userAccount };
      const activation = { token: invite.inviteToken, accountToken: getAccountToken?.(), ...account };
      try {
        await dispatch(signupWithTokenEmailAndPassword(activation));
      } catch (error) {
        explain(error);
        return;
      }
      // Whoever has signed out meanwhile goes no further.
      if (!nextScreen || !getState().signup.status.signedIn) return;
      // Also for those who had gone back to the steps of a new account.
      dispatch({ type: 'UPDATE_RETURNING', returning: true });
      navigator.reset({ screen: nextScreen });
    });

  const explain = (error: unknown) => {
    const isActivatedAlready = readRefusal(error).status === 409;
    const report = isActivatedAlready ? 'User already activated' : 'Could not send data on signup flow';
    const ofYear = invite.year ? ` do ano de ${invite.year}` : '';
    const message = isActivatedAlready
      ? `Você já possui um material ativo${ofYear} em sua conta. Caso necessário, contate nosso suporte.`
      : 'Erro ao realizar cadastro. Tente novamente.';
    captureMessage(report, { tags: { location: 'InviteOverviewScene' } });
    dispatch(triggerNotification(message, 'error'));
  };

  const changeAccount = () => {
    dispatch(resetSignup());
    // The home leads to the login when its user signs out.
    if (loggedIn) dispatch(logout());
    else navigator.reset({ screen: 'Login' });
  };

  return (
    <InviteOverview
      invite={invite}
      isActivating={isActivating}
      loggedIn={loggedIn}
      onAccountChange={changeAccount}
      onBackPress={() => navigator.pop()}
      onHelpRequested={() => dispatch(openPage(basicHelpMeUrl))}
      onNextPress={activate}
      showWarning={isInviteForSomeoneElse(
        { fullName: userFullName, tags: userTags },
        { ...invite, fullName: invite.invitedName },
      )}
      userFullName={userFullName}
    />
  );
}
