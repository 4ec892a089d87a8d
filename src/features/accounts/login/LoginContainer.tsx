import { useContext, useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { loginWithEmailAndPass } from '@/actions/login';
import { LinksContext } from '@/kit/contexts/LinksContext';
import { ResetNavigatorContext } from '@/kit/contexts/ResetNavigatorContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import type { LoginErrorType } from '@/store/session/sessionSlices';
import { Login } from './Login';

const messages: Partial<Record<LoginErrorType, string>> = {
  networkFailed: 'Problema de conexão com a internet.',
  wrongCredentials: 'Usuário/Senha inválidos.',
};

interface LoginContainerProps {
  navigator: ScreenNavigator;
  /** The link that opened the app, to follow once somebody is signed in. */
  redirectURL?: string;
}

export function LoginContainer({ navigator, redirectURL }: LoginContainerProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { getDeepLinkStack, handleURL } = useContext(LinksContext);
  const resetNavigator = useContext(ResetNavigatorContext);
  const [isLoading, send] = useSending();

  /** Leaves this screen if the outcome of the last login leads elsewhere. */
  const leave = (navigator: ScreenNavigator) => {
    const { loggedIn, loginStatus } = getState().authentication;
    const hasNoAccess = loginStatus.errorType === 'noOrvanaAccess';
    if (loggedIn || hasNoAccess) Keyboard.dismiss();
    if (loggedIn && redirectURL && getDeepLinkStack(redirectURL)) resetNavigator(handleURL(redirectURL));
    else if (loggedIn) navigator.reset({ screen: 'Home', props: { justLoggedIn: true } });
    else if (hasNoAccess) navigator.present({ screen: 'AuthenticationHelp' });
  };
  const [leaveAtOpening] = useState(() => leave);
  useEffect(() => leaveAtOpening(navigator), [leaveAtOpening, navigator]);

  const signIn = (username: string, password: string) =>
    send(async (navigator) => {
      if (!(await dispatch(loginWithEmailAndPass(username, password, navigator.isOnTop)))) return;
      leave(navigator);
      const { failed, errorType } = getState().authentication.loginStatus;
      const message = messages[errorType] ?? 'Erro ao fazer login. Tente novamente.';
      if (failed) dispatch(triggerNotification(message, 'error'));
    });

  return (
    <Login
      isLoading={isLoading}
      onLoginRequested={signIn}
      onCreateAccountPressed={() => navigator.push({ screen: 'InviteTokenValidation' })}
      onResetPasswordRequested={() => navigator.push({ screen: 'ResetPassword' })}
    />
  );
}
