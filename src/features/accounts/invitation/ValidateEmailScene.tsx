import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { isEmailValid } from '@/common/accountRules';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { lookUpEmail } from '../lookUpEmail';
import { SignOnButton } from '../SignOnButton';
import { SignOnInput } from '../SignOnInput';
import { signOnStyles } from '../signOnStyles';
import { InvitationFrame } from './InvitationFrame';

/** Finds out whether the invited person has an account. */
export function ValidateEmailScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const knownEmail = useAppSelector((state) => state.signup.email);
  const [email, setEmail] = useState(knownEmail);
  const [confirmationEmail, setConfirmationEmail] = useState('');
  const [validEmail, setValidEmail] = useState(true);
  const [isLoading, send] = useSending();
  const latest = useLatest(email);
  const isConfirmed = !!email && email === confirmationEmail;

  const submit = () => {
    if (!isConfirmed) return;
    const address = email.trim();
    const isValid = isEmailValid(address);
    setValidEmail(isValid);
    if (!isValid) return;
    send(async (navigator) => {
      Keyboard.dismiss();
      const outcome = await dispatch(lookUpEmail(address));
      if (outcome === 'failed' || latest.current !== email) return;
      navigator.push({ screen: outcome === 'found' ? 'FirstSignIn' : 'CreatePassword' });
    });
  };

  const confirmationLabel = isConfirmed ? 'E-mails iguais' : 'E-mail não confere';
  const input = {
    disableCopying: true,
    keyboardType: 'email-address',
    onSubmitEditing: submit,
  } as const;
  return (
    <InvitationFrame navigator={navigator} title="Quase lá, só mais duas informações.">
      <View style={signOnStyles.form}>
        <SignOnInput
          icon="drafts"
          {...input}
          hasError={!validEmail}
          onChangeText={setEmail}
          placeholder={validEmail ? 'E-mail' : 'E-mail inválido'}
          testID="email-input"
          value={email}
        />
        <SignOnInput
          icon="drafts"
          {...input}
          hasError={!!confirmationEmail && !isConfirmed}
          onChangeText={setConfirmationEmail}
          placeholder={validEmail && !confirmationEmail ? 'Confirme seu email' : confirmationLabel}
          testID="email-confirmation-input"
          value={confirmationEmail}
        />
      </View>
      <SignOnButton
        isDisabled={!isConfirmed}
        isLoading={isLoading}
        label="Continuar"
        onPress={submit}
        testID="to-validate-email-btn"
      />
    </InvitationFrame>
  );
}
