import Ionicons from '@expo/vector-icons/Ionicons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import background from '@/img/background/activationMobile.png';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import type { SignupState } from '@/store/signup/signupSlice';
import { ClearPill } from '../ClearPill';
import { HelpChip } from '../HelpChip';
import { Logo } from '../Logo';
import { SignOnBackground } from '../SignOnBackground';
import { SignOnButton } from '../SignOnButton';
import { SignOnInput } from '../SignOnInput';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';

type Status = SignupState['tokenStatus'];

interface InviteTokenValidationProps {
  loggedIn: boolean;
  isLoading: boolean;
  inviteToken: string;
  inviteTokenStatus: Status;
  onBackPress(): void;
  onHelpRequested(): void;
  onLoginRequested(): void;
  onTextChange(text: string): void;
  onTokenValidationRequested(): void;
}

const errors: Partial<Record<NonNullable<Status>, string>> = {
  'not-available': 'Código já utilizado',
  invalid: 'Código incorreto. Digite novamente',
  failed: 'Ocorreu um erro, tente mais tarde',
  expired: 'Código expirado.',
};

export function InviteTokenValidation({
  loggedIn,
  isLoading,
  inviteToken,
  inviteTokenStatus,
  onBackPress,
  onHelpRequested,
  onLoginRequested,
  onTextChange,
  onTokenValidationRequested,
}: InviteTokenValidationProps) {
  const error = inviteTokenStatus && errors[inviteTokenStatus];
  const submit = () => {
    if (inviteToken) onTokenValidationRequested();
  };
  return (
    <SignOnBackground backgroundImgSrc={background}>
      <View style={[styles.bar, { paddingTop: getTopPadding() + 8 }]}>
        <HelpChip onPress={onHelpRequested} />
      </View>
      <View style={signOnStyles.content}>
        <Logo />
        <StyledText cut="Light" style={[signOnStyles.title, styles.title]}>
          Inicie sua experiência com a gente!
        </StyledText>
        <View style={signOnStyles.form}>
          <SignOnInput
            icon={<Ionicons color={colors.NEUTRAL_LIGHTEST} name="key" size={34} style={styles.key} />}
            autoCapitalize="characters"
            hasError={!!error}
            onChangeText={onTextChange}
            onSubmitEditing={submit}
            placeholder={error ?? 'Código de ativação'}
            testID="invite-token-input"
            value={inviteToken}
          />
        </View>
        <SignOnButton
          isDisabled={!inviteToken}
          isLoading={isLoading}
          label="Ativar"
          onPress={submit}
          testID="activation-request-btn"
        />
        {loggedIn ? (
          <ClearPill label="Voltar" onPress={onBackPress} type="TEXT_ONLY" />
        ) : (
          <ClearPill color={colors.NEUTRAL_LIGHT} label="Já tenho cadastro" onPress={onLoginRequested} />
        )}
      </View>
    </SignOnBackground>
  );
}

const styles = styleSheet.create({
  // The bar lies over the form, which would otherwise take touches on the lower part of the bar's button.
  bar: { alignItems: 'flex-end', paddingRight: 16, zIndex: 1 },
  title: { fontSize: 24, width: '70%' },
  key: { transform: [{ rotate: '45deg' }] },
});
