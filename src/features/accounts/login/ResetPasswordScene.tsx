import { useState } from 'react';
import { Keyboard } from 'react-native';
import { finishPasswordReset, requestPasswordReset } from '@/actions/passwordReset';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { useAppDispatch } from '@/store/hooks';
import type { LoginErrorType } from '@/store/session/sessionSlices';
import { ResetPassword } from './ResetPassword';

const messages: Partial<Record<LoginErrorType, string>> = {
  userAccountNotFound: 'O nome de usuário ou email informado não está cadastrado.',
  networkFailed: 'Problema de conexão com a internet.',
  generic: 'Erro ao solicitar redefinição de senha. Tente novamente.',
};

export function ResetPasswordScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const [isLoading, send] = useSending();
  const [userAccount, setUserAccount] = useState('');
  const [errorType, setErrorType] = useState<LoginErrorType>('');

  const clear = () => {
    dispatch(finishPasswordReset());
    setErrorType('');
  };
  const request = (account: string) =>
    send(async (navigator) => {
      Keyboard.dismiss();
      const failure = await dispatch(requestPasswordReset(account));
      setErrorType(failure);
      if (!failure) navigator.replace({ screen: 'ResetEmailSent' });
    });

  return (
    <ResetPassword
      errorMessage={messages[errorType]}
      isLoading={isLoading}
      onBack={() => {
        clear();
        navigator.pop();
      }}
      onHelpRequested={() => navigator.present({ screen: 'AuthenticationHelp' })}
      onResetPasswordRequested={request}
      onTextChange={(text) => {
        if (!text) clear();
        setUserAccount(text);
      }}
      userAccount={userAccount}
    />
  );
}
