import { logout } from '@/actions/login';
import { resetSignup } from '@/actions/signup';
import { basicHelpMeUrl } from '@/common/addresses';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import type { TagData } from '@/model/records/tags';
import { isInviteForSomeoneElse } from '@/model/signup/isInviteForSomeoneElse';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { InviteOverview } from './InviteOverview';
import type { InvitedAccount } from './TermsOfServiceStepScene';

interface InviteOverviewSceneProps extends InvitedAccount {
  navigator: ScreenNavigator;
  userFullName: string | null;
  userTags: TagData[] | null;
}

/** Shows an invitation before it is used, and asks whether it is meant for this account. */
export function InviteOverviewScene({
  navigator,
  userFullName,
  userTags,
  userAccount,
  getAccountToken,
}: InviteOverviewSceneProps) {
  const dispatch = useAppDispatch();
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const invite = useSignupAtOpening();

  const changeAccount = () => {
    // Signing out forgets the invitation, too, and then the home leads to the login.
    if (loggedIn) {
      dispatch(logout());
      return;
    }
    dispatch(resetSignup());
    navigator.reset({ screen: 'Login' });
  };

  return (
    <InviteOverview
      invite={invite}
      loggedIn={loggedIn}
      onAccountChange={changeAccount}
      onBackPress={() => navigator.pop()}
      onHelpRequested={() => openLink(basicHelpMeUrl)}
      onNextPress={() =>
        navigator.push({ screen: 'TermsOfServiceStep', props: { account: { userAccount, getAccountToken } } })
      }
      showWarning={isInviteForSomeoneElse(
        { fullName: userFullName, tags: userTags },
        { ...invite, fullName: invite.invitedName },
      )}
      userFullName={userFullName}
    />
  );
}
