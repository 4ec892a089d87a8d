import { useState } from 'react';
import { Image, Text, View } from 'react-native';
import { getPasswordValidity } from '@/common/accountRules';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/passwordResetIcon.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { Form, FormButtons } from '@/kit/forms/Form';
import { FormField } from '@/kit/forms/FormField';
import { FormScroll } from '@/kit/forms/FormScroll';
import { Header } from '@/kit/headers/Header';
import { PasswordInput } from '../PasswordInput';

interface ForcedPasswordResetProps {
  userName: string;
  isSaving: boolean;
  onSubmitPress(password: string): void;
  onSupportChatPress(): void;
  onLeavePress(): void;
}

const button = {
  color: colors.VANTEL_PURPLE,
  size: 'LARGE',
  uppercase: true,
  width: layoutConstants.SUBMIT_BUTTON_WIDTH,
} as const;

export function ForcedPasswordReset({
  userName,
  isSaving,
  onSubmitPress,
  onSupportChatPress,
  onLeavePress,
}: ForcedPasswordResetProps) {
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const passwordError = (password && getPasswordValidity(password).errorMessage) || undefined;
  const confirmationError = confirmation === password ? undefined : 'As senhas devem ser iguais';

  const support = (
    <View style={styles.support}>
      <DEPRECATED_TextButton
        bgColor={colors.NEUTRAL_LIGHTEST}
        onPress={onSupportChatPress}
        text="Suporte"
        textColor={colors.NEUTRAL_XXDARK}
      />
    </View>
  );
  return (
    <View style={styles.screen}>
      <Header bgColor={colors.NEUTRAL_LIGHTEST} rightComponent={support} />
      <FormScroll>
        <View style={styles.greeting}>
          <Text accessibilityRole="header" style={styles.title}>
            Olá, {getFirstPart(userName)}, sua senha expirou
          </Text>
          <Image source={picture} style={styles.picture} />
          <Text style={styles.text}>
            Pensando na segurança das suas informações, precisamos que você defina uma nova senha.
          </Text>
          <Text style={styles.text}>É super rápido ;)</Text>
        </View>
        <Form isSending={isSaving} style={styles.form}>
          <FormField errorMessage={passwordError} label="Nova Senha">
            <PasswordInput onChange={setPassword} value={password} />
          </FormField>
          <FormField errorMessage={confirmationError} label="Confirmação de senha">
            <PasswordInput onChange={setConfirmation} value={confirmation} />
          </FormField>
          <FormButtons isSaving={isSaving}>
            <ChipButton
              {...button}
              disabled={!confirmation || !!passwordError || !!confirmationError}
              label="Salvar nova senha"
              onPress={() => onSubmitPress(password)}
            />
            <ChipButton {...button} label="Sair" onPress={onLeavePress} type="TEXT_ONLY" />
          </FormButtons>
        </Form>
      </FormScroll>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  support: { marginRight: 8, width: 111 },
  greeting: { alignItems: 'center', alignSelf: 'center', maxWidth: 500, paddingHorizontal: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24, textAlign: 'center' },
  picture: { marginVertical: 20 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    marginBottom: 8,
    textAlign: 'center',
  },
  form: { marginTop: 32 },
});
