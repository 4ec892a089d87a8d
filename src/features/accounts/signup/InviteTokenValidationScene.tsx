import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { fetchInviteInfo } from '@/actions/invitations';
import { resetSignup } from '@/actions/signup';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import type { ScreenNavigator } from '@/ui/navigation';
import { useSending } from '@/ui/useSending';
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
  const [isLoading, send] = useSending();
  useEffect(() => dispatch(resetSignup()), [dispatch]);

  const validate = () =>
    send(async (isScreenOpen) => {
      Keyboard.dismiss();
      dispatch(resetSignup());
      await dispatch(fetchInviteInfo(inviteToken.toUpperCase()));
      if (isScreenOpen()) follow();
    });

  const follow = () => {
    const { authentication, signup, tags, user } = getState();
    if (signup.tokenStatus === 'extraneous') navigator.present({ screen: 'AuthenticationHelp' });
    if (signup.tokenStatus !== 'available') return;
    if (authentication.loggedIn) {
      const userTags = user.tagIds.flatMap((id) => tags[id] ?? []);
      const props = { userAccount: user.email || user.username, userFullName: user.name, userTags };
      navigator.push({ screen: 'InviteOverview', props });
    } else {
      navigator.replace({ screen: signup.isSignUpV2 ? 'FirstAuthenticationWelcomeStep' : 'ValidateEmail' });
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
        if (!text) dispatch(resetSignup());
        setInviteToken(text.slice(0, longestCode));
      }}
      onTokenValidationRequested={validate}
    />
  );
}
