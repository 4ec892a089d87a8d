import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { isEmailValid, isUsernameValid } from '@/common/accountRules';
import { getFirstPart } from '@/common/stringUtils';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import { getYearName } from '@/model/tags/tagUtils';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { SignupState } from '@/store/signup/signupSlice';
import { lookUpEmail } from '../../lookUpEmail';
import { useSignupAtOpening } from '../../useSignupAtOpening';
import { AuthenticationStepContainer } from '../AuthenticationStepContainer';
import { GuardianInfoAdvise } from '../GuardianInfoAdvise';
import { useAuthenticationFlow } from '../useAuthenticationFlow';
import { EmailStepInput } from './EmailStepInput';
import { GuardianWarningModal } from './GuardianWarningModal';
import { UsernameInput } from './UsernameInput';
import { type Availability, useUsernameCheck } from './useUsernameCheck';

const advice =
  'Lembre-se que a conta é pessoal, individual e intransferível, devendo ser usado um email e nome de usuário pertencente ao estudante';

export function EmailAndUsernameScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const { nextScreen, isGreaterThan12, productName } = useAuthenticationFlow('AuthenticationEmailAndUsernameStep');
  const invite = useSignupAtOpening();
  const username = useAppSelector((state) => state.signup.username);
  const [email, setEmail] = useState('');
  const [emailConfirmation, setEmailConfirmation] = useState('');
  const [emailExists, setEmailExists] = useState(false);
  const [showModal, setShowModal] = useState(!isGreaterThan12);
  const [isSending, send] = useSending();
  const { availability, isValidating, verifyUsername, forgetAvailability } = useUsernameCheck();

  const emailError = getEmailErrorMessage(email, invite.guardianEmail);
  const usernameError = getUsernameErrorMessage(username, availability);
  // A name whose check got no answer isn't refused: "Continuar" asks again.
  const isUsernameRefused = !!username && !!usernameError && availability !== 'request_error';
  const isComplete = isGreaterThan12 ? !!email : !!username;
  const isAcceptable = emailConfirmation === email && !emailExists && !emailError && !isUsernameRefused && isComplete;

  const changeEmail = (text: string) => {
    setEmail(text);
    setEmailExists(false);
    if (!text) setEmailConfirmation('');
  };

  const latest = useLatest({ email, username });
  const isEmailVerified = async () => {
    const outcome = await dispatch(lookUpEmail(email));
    if (latest.current.email !== email) return false;
    if (outcome === 'found') {
      setEmailExists(true);
      setEmailConfirmation('');
    }
    return outcome === 'not found';
  };

  const goOn = () =>
    send(async (navigator) => {
      if (email && !(await isEmailVerified())) return;
      if (username && (await verifyUsername()) !== 'available') return;
      if (!nextScreen || !isEqual(latest.current, { email, username })) return;
      // The look-up of an earlier address may have left that one in the store.
      dispatch({ type: 'UPDATE_EMAIL', email });
      navigator.push({ screen: nextScreen });
    });

  const emailInput = (
    <EmailStepInput
      email={email}
      emailConfirmation={emailConfirmation}
      emailErrorMessage={emailError}
      emailExists={emailExists}
      handleEmailChange={changeEmail}
      handleEmailConfirmationChange={setEmailConfirmation}
      isRequired={isGreaterThan12}
      key="email"
      onExistentAccountPress={() => navigator.push({ screen: 'AuthenticationReturningEmailStep' })}
      productName={productName}
    />
  );
  const usernameInput = (
    <UsernameInput
      handleUsernameChange={(text) => {
        forgetAvailability();
        dispatch({ type: 'UPDATE_USERNAME', username: text });
      }}
      isRequired={!isGreaterThan12}
      isUsernameAvailable={availability === 'available'}
      isValidatingUsername={isValidating}
      key="username"
      onUsernameVerificationButtonPress={verifyUsername}
      studentUsername={username}
      usernameErrorMessage={usernameError}
    />
  );

  return (
    <AuthenticationStepContainer
      buttonsData={[
        { label: 'Voltar', onPress: () => navigator.pop() },
        { label: 'Continuar', type: 'FILLED', disabled: !isAcceptable, loading: isSending, onPress: goOn },
      ]}
      title={getTitle(invite, isGreaterThan12)}
    >
      <GuardianInfoAdvise customText={advice} isGreaterThan12={isGreaterThan12} />
      {isGreaterThan12 ? [emailInput, usernameInput] : [usernameInput, emailInput]}
      <GuardianWarningModal onClose={() => setShowModal(false)} visible={showModal} />
    </AuthenticationStepContainer>
  );
}

function getTitle({ fullName, schoolYearId, year }: SignupState, isGreaterThan12: boolean) {
  const yearName = getYearName(schoolYearId ?? '');
  const schoolYear = yearName && ` de ${yearName}`;
  if (isGreaterThan12) return `${getFirstPart(fullName) || 'Estudante'}, vamos criar sua conta${schoolYear}?`;
  const inYear = year ? ` em ${year}` : '';
  return `Insira abaixo os dados do(a) estudante para que ele(a) acesse o material${schoolYear}${inYear}.`;
}

function getEmailErrorMessage(email: string, guardianEmail: string) {
  if (!email) return undefined;
  if (!isEmailValid(email)) return 'Por favor, insira um email válido.';
  return email === guardianEmail ? 'Este e-mail foi cadastrado como de responsável' : undefined;
}

function getUsernameErrorMessage(username: string, availability: Availability) {
  if (username.length < 4) return 'O nome de usuário precisa de pelo menos 4 caracteres.';
  if (!isUsernameValid(username)) {
    return 'Digite um nome de usuário sem espaços utilizando apenas letras e números.';
  }
  if (availability === 'unavailable') return 'O nome de usuário já existe, por favor escolha outro.';
  if (availability === 'request_error') {
    return 'Algo deu errado na comunicação com servidor. Por favor, tente novamente';
  }
  return undefined;
}
