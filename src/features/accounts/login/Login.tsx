import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import loginBackground from '@/img/background/loginBg.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { ClearPill } from '../ClearPill';
import { Logo } from '../Logo';
import { SignOnBackground } from '../SignOnBackground';
import { SignOnButton } from '../SignOnButton';
import { SignOnInput } from '../SignOnInput';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';

interface LoginProps {
  isLoading: boolean;
  onLoginRequested(username: string, password: string): void;
  onCreateAccountPressed(): void;
  onResetPasswordRequested(): void;
}

export function Login({ isLoading, onLoginRequested, onCreateAccountPressed, onResetPasswordRequested }: LoginProps) {
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  const [visiblePassword, setVisiblePassword] = useState(false);
  const passwordInput = useRef<{ focus(): void }>(null);

  const submit = () => {
    onLoginRequested(username, password);
    setPassword('');
  };

  return (
    <SignOnBackground backgroundImgSrc={loginBackground}>
      <ToolbarHeader bgColor={colors.TRANSPARENT}>
        <Logo />
      </ToolbarHeader>
      <View style={signOnStyles.content}>
        <StyledText cut="Light" style={signOnStyles.title}>
          Acessar a conta
        </StyledText>
        <View style={signOnStyles.form}>
          <SignOnInput
            icon="person"
            keyboardType="email-address"
            onChangeText={setUsername}
            onSubmitEditing={() => passwordInput.current?.focus()}
            placeholder="Nome de usuário ou E-mail"
            returnKeyType="next"
            submitBehavior="submit"
            testID="username-input"
            value={username}
          />
          <SignOnInput
            icon="lock"
            onChangeText={setPassword}
            onSubmitEditing={submit}
            placeholder="Senha"
            ref={passwordInput}
            secureTextEntry={!visiblePassword}
            testID="password-input"
            value={password}
          >
            <View style={styles.eye}>
              <NativeTouchable
                accessibilityLabel={visiblePassword ? 'Ocultar senha' : 'Ver senha'}
                onPress={() => setVisiblePassword(!visiblePassword)}
              >
                <View style={styles.eyeTouch}>
                  <MaterialCommunityIcons
                    color={colors.NEUTRAL_LIGHTEST}
                    name={visiblePassword ? 'eye-off-outline' : 'eye-outline'}
                    size={24}
                  />
                </View>
              </NativeTouchable>
            </View>
          </SignOnInput>
        </View>
        <SignOnButton fontSize={14} isLoading={isLoading} label="Acessar" onPress={submit} testID="login-btn" />
        <View style={styles.line} />
        <ChipButton
          allowFontScaling={false}
          color={colors.BUTTON_BLUE_MEDIUM}
          label="Criar conta"
          maskColor={colors.NEUTRAL_LIGHTEST}
          onPress={onCreateAccountPressed}
          size="LARGE"
          type="BORDERED"
          width={layoutConstants.SUBMIT_BUTTON_WIDTH}
        />
        <ClearPill
          label="Esqueci a minha senha"
          onPress={onResetPasswordRequested}
          testID="reset-password-btn"
          type="TEXT_ONLY"
        />
      </View>
    </SignOnBackground>
  );
}

const styles = styleSheet.create({
  eye: { bottom: 0, position: 'absolute', right: 0 },
  eyeTouch: { padding: 8 },
  line: {
    backgroundColor: colors.FADED_WHITE,
    height: 1,
    maxWidth: '100%',
    width: layoutConstants.SUBMIT_BUTTON_WIDTH,
  },
});
