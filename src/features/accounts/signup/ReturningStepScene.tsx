import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { checkExistentEmailAndPassword } from '@/actions/login';
import { studentForgotPasswordURL } from '@/common/addresses';
import { isRefusedByService } from '@/common/RequestError';
import { isTransientNetworkError } from '@/common/utils';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { SigninEmailForm } from './SigninEmailForm';

/** Checks the password of an account from an earlier year, and signs nobody in. */
export function ReturningStepScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const [userAccount, setUserAccount] = useState('');
  const [password, setPassword] = useState('');
  const [isRefused, setRefused] = useState(false);
  const [isChecking, send] = useSending();
  const latest = useLatest({ userAccount, password });

  const check = () =>
    send(async (navigator) => {
      try {
        const account = await checkExistentEmailAndPassword(userAccount, password);
        if (!isEqual(latest.current, { userAccount, password })) return;
        const props = {
          userAccount,
          userFullName: account?.user.name ?? null,
          userTags: account?.tags ?? null,
          // A function keeps the token out of the route, whose props go into logs and crash reports.
          getAccountToken: () => account?.user.token,
        };
        navigator.push({ screen: 'InviteOverview', props });
      } catch (error) {
        const isWrong = isRefusedByService(error);
        setRefused(isWrong);
        dispatch(triggerNotification(explain(error, isWrong), 'error'));
      }
    });

  return (
    <SigninEmailForm
      email={userAccount}
      isNextButtonDisabled={!userAccount || !password || isChecking}
      onBackPress={() => navigator.pop()}
      onEmailChange={(text) => {
        setUserAccount(text);
        setRefused(false);
      }}
      onNextPress={check}
      onPasswordChange={(text) => {
        setPassword(text);
        setRefused(false);
      }}
      onPressForgotPassword={() => openLink(studentForgotPasswordURL)}
      password={password}
      shouldDisplayWarning={isRefused}
    />
  );
}

function explain(error: unknown, isWrong: boolean) {
  if (isTransientNetworkError(error)) return 'Problema de conexão com a internet';
  return isWrong ? 'Confira seu e-mail/nome de usuário e senha.' : 'Erro ao fazer login. Tente novamente.';
}
