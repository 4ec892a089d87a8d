import { useState } from 'react';
import { View } from 'react-native';
import { signinWithMembershipToken } from '@/actions/signup';
import { privacyPolicyURL, termsOfServiceURL } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import type { ScreenNavigator } from '@/kit/navigation';
import { PageLink } from '../PageLink';
import { SignOnButton } from '../SignOnButton';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { InvitationFrame } from './InvitationFrame';
import { PasswordField } from './PasswordField';
import { useOpenSession } from './useOpenSession';

export function FirstSignInScene({ navigator }: { navigator: ScreenNavigator }) {
  const { email, inviteToken } = useSignupAtOpening();
  const [password, setPassword] = useState('');
  const { isLoading, isRefused, open } = useOpenSession({ screen: 'Home' });

  const submit = () => {
    if (!password) return;
    const isComplete = inviteToken && email;
    open(isComplete ? (isAwaited) => signinWithMembershipToken(inviteToken, email, password, isAwaited) : null);
    setPassword('');
  };

  return (
    <InvitationFrame email={email} navigator={navigator} title="Digite sua senha atual para continuar">
      <View style={signOnStyles.form}>
        <PasswordField
          hasError={isRefused}
          label={isRefused ? 'Confira a sua senha.' : 'Senha'}
          onChange={setPassword}
          onSubmit={submit}
          value={password}
        />
        {isRefused && (
          <StyledText
            accessibilityRole="link"
            onPress={() => navigator.push({ screen: 'ResetPassword' })}
            style={[signOnStyles.text, signOnStyles.link, { color: colors.GOLD }]}
          >
            Esqueceu a senha?
          </StyledText>
        )}
      </View>
      <SignOnButton
        isDisabled={!password}
        isLoading={isLoading}
        label="Entrar"
        onPress={submit}
        testID="first-signin-btn"
      />
      <StyledText style={[signOnStyles.text, signOnStyles.small]}>
        Ao criar a minha conta, eu aceito os <PageLink address={termsOfServiceURL} text="termos de uso" /> e a{' '}
        <PageLink address={privacyPolicyURL} text="política de privacidade" />
      </StyledText>
    </InvitationFrame>
  );
}
