import { useCallback, useEffect, useState } from 'react';
import { finishSignup, updateStudentGroup } from '@/actions/signup';
import { captureMessage } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { readRefusal } from '@/data/network/readRefusal';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSignupAvailableStudentGroupsResource } from '@/data/selectors/studentGroups';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { hasProductAccessToProvixOnly } from '@/model/productAccess';
import { version } from '@/platform/appInfo';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { EndingStep } from './EndingStep';

/** Only a new account brings the consent to the terms. */
function getLastStep({ authentication, signup, user }: AppState) {
  const isNewAccount = !signup.returning && !authentication.loggedIn;
  const accepterEmail = signup.greaterThan12 ? signup.email || user.email || '' : signup.guardianEmail;
  return {
    fullName: isNewAccount ? signup.fullName || user.name : user.name,
    studentGroupId: signup.studentGroupId,
    acceptedTermsOfService: isNewAccount
      ? { accepterEmail, termsName: 'Orvana Guardian Signup Term', termsVersion: `Tavrin-version-${version}` }
      : undefined,
  };
}

/** Sends what ends the sign-up. The home opens once the service has it and the animation is over. */
export function EndingStepScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  // Read once: the store forgets the sign-up when it succeeds.
  const [lastStep] = useState(() => getLastStep(getState()));
  const [opensProvixOnly] = useState(() => hasProductAccessToProvixOnly(getState().signup.accessibleProductIds));
  const [status, setStatus] = useState<'waiting' | 'failed' | 'class refused' | 'done'>('waiting');
  const [isAnimationFinished, setAnimationFinished] = useState(false);
  const [, send] = useSending();

  const finish = useCallback(
    () =>
      send(async () => {
        setStatus('waiting');
        try {
          await dispatch(finishSignup(lastStep));
          setStatus('done');
        } catch (error) {
          const tags = { location: 'EndingStepScene' };
          captureMessage('Could not send finishing data on signup flow', { tags });
          dispatch(triggerNotification('Não foi possível concluir o cadastro. Tente novamente.', 'error'));
          setStatus(lastStep.studentGroupId && readRefusal(error).status === 404 ? 'class refused' : 'failed');
        }
      }),
    [dispatch, lastStep, send],
  );
  useEffect(() => {
    finish();
  }, [finish]);

  useEffect(() => {
    if (status !== 'done') return;
    if (opensProvixOnly) navigator.reset({ screen: 'Login' });
    else if (isAnimationFinished) navigator.reset({ screen: 'Home' });
  }, [status, isAnimationFinished, opensProvixOnly, navigator]);

  const chooseAgain = () => {
    dispatch(updateStudentGroup(''));
    // The refused one may be gone.
    const classes = getSignupAvailableStudentGroupsResource(getState());
    fetchResources([classes], dispatch, getState().user, { force: true }).catch(logError);
    navigator.reset({ screen: 'AuthenticationStudentGroupStep' });
  };

  return (
    <EndingStep
      isWaiting={isAnimationFinished && status === 'waiting'}
      onAnimationFinish={() => setAnimationFinished(true)}
      failure={
        status === 'failed'
          ? {
              text: 'Falta só um passo, mas não conseguimos falar com a escola.',
              wayOn: 'Tentar novamente',
              go: finish,
            }
          : status === 'class refused'
            ? { text: 'A escola não aceitou a turma escolhida.', wayOn: 'Escolher outra turma', go: chooseAgain }
            : undefined
      }
    />
  );
}
