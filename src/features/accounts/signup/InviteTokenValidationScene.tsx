import { useContext, useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { fetchInviteInfo } from '@/actions/invitations';
import { resetSignup } from '@/actions/signup';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import { isMembershipSignUpV2 } from '@/model/students/isMembershipSignUpV2';
import type { AppAction } from '@/store/actionTable';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { InviteTokenValidation } from './InviteTokenValidation';

const longestCode = 7;

interface InviteTokenValidationSceneProps {
  navigator: ScreenNavigator;
  /** The link that opened the app, to follow once somebody is signed in. */
  redirectURL?: string;
}

export function InviteTokenValidationScene({ navigator, redirectURL }: InviteTokenValidationSceneProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const inviteTokenStatus = useAppSelector((state) => state.signup.tokenStatus);
  const [inviteToken, setInviteToken] = useState('');
  const latestToken = useLatest(inviteToken);
  const { isOnTop } = useContext(PlaceContext);
  const [isLoading, send] = useSending();
  useEffect(() => dispatch(resetSignup()), [dispatch]);

  const validate = () =>
    send(async (navigator) => {
      Keyboard.dismiss();
      dispatch(resetSignup());
      const outcome = await dispatch(fetchInviteInfo(inviteToken.toUpperCase()));
      if (latestToken.current === inviteToken) follow(outcome, navigator);
      // The field holds another code by now, of which this outcome says nothing.
      else if (isOnTop()) dispatch(resetSignup());
    });

  const follow = (outcome: AppAction, navigator: ScreenNavigator) => {
    if (outcome.type === 'INVITE_TOKEN_EXTRANEOUS') navigator.present({ screen: 'AuthenticationHelp' });
    if (outcome.type !== 'INVITE_TOKEN_AVAILABLE') return;
    const { authentication, tags, user } = getState();
    if (authentication.loggedIn) {
      const userTags = user.tagIds.flatMap((id) => tags[id] ?? []);
      const props = { userAccount: user.email || user.username, userFullName: user.name, userTags };
      navigator.push({ screen: 'InviteOverview', props });
    } else {
      const isForStudent = isMembershipSignUpV2(outcome.data.roles);
      // A link opens this screen alone: then it stays, or there would be no way back.
      const move = navigator.canPop() ? navigator.replace : navigator.push;
      move({ screen: isForStudent ? 'FirstAuthenticationWelcomeStep' : 'ValidateEmail' });
    }
  };

  return (
    <InviteTokenValidation
      inviteToken={inviteToken}
      inviteTokenStatus={inviteTokenStatus}
      isLoading={isLoading}
      loggedIn={loggedIn}
      onBackPress={() => navigator.pop()}
      onHelpRequested={() => navigator.present({ screen: 'AuthenticationHelp' })}
      onLoginRequested={() => navigator.push({ screen: 'Login', props: { redirectURL } })}
      onTextChange={(text) => {
        // Codes are often pasted with the spaces around them.
        const code = text.replace(/\s/g, '');
        // While a code is checked, an empty field resets nothing: the answer still counts if the code is typed again.
        if (!code && !isLoading) dispatch(resetSignup());
        setInviteToken(code.slice(0, longestCode));
      }}
      onTokenValidationRequested={validate}
    />
  );
}
