import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors, hexToRGBA } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import type { SignupState } from '@/store/signup/signupSlice';
import { ClearPill } from '../ClearPill';
import { HelpChip } from '../HelpChip';
import { SignOnBackground } from '../SignOnBackground';
import { StyledText } from '../StyledText';
import { AuthenticationBasicScreen } from './AuthenticationBasicScreen';

interface InviteOverviewProps {
  invite: SignupState;
  userFullName: string | null;
  loggedIn: boolean;
  /** Whether the invitation seems to be for someone else. */
  showWarning: boolean;
  onNextPress(): void;
  onAccountChange(): void;
  onBackPress(): void;
  onHelpRequested(): void;
}

export function InviteOverview({
  invite,
  userFullName,
  loggedIn,
  showWarning,
  onNextPress,
  onAccountChange,
  onBackPress,
  onHelpRequested,
}: InviteOverviewProps) {
  const look = getColors(loggedIn);
  const text = [styles.text, { color: look.commonTextColor }];
  const firstName = getFirstPart(userFullName ?? '', ' ');
  const content = (
    <View style={styles.content}>
      <View accessibilityLabel={invite.inviteToken} accessible style={styles.code}>
        {[...invite.inviteToken.toUpperCase()].map((letter, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a code may repeat its letters and never changes
          <View key={index} style={[styles.letter, { backgroundColor: look.tokenBackgroundColor }]}>
            <StyledText cut="Bold" style={[styles.letterText, { color: look.commonTextColor }]}>
              {letter}
            </StyledText>
          </View>
        ))}
      </View>
      <StyledText accessibilityRole="header" style={[styles.greeting, { color: look.commonTextColor }]}>
        Olá, {userFullName || 'Estudante'}!
      </StyledText>
      {showWarning ? <Doubt firstName={firstName} style={text} /> : <Offer firstName={firstName} style={text} />}
      <View style={[styles.invite, showWarning ? styles.doubted : { backgroundColor: look.inviteInfoBackgroundColor }]}>
        {showWarning && (
          <View style={styles.alert}>
            <MaterialCommunityIcons color={look.commonTextColor} name="alert" size={22} />
            <StyledText style={[text, styles.alertText]}>Atenção! Você está ativando o seguinte convite:</StyledText>
          </View>
        )}
        <InviteLine invite={invite} style={text} />
      </View>
      <View style={styles.pills}>
        <ClearPill color={look.chipButtonColor} label="Continuar" onPress={onNextPress} width={270} />
        <ClearPill color={look.chipButtonColor} label="Ativar em outra conta" onPress={onAccountChange} width={270} />
      </View>
      <ClearPill color={look.chipButtonColor} label="Cancelar" onPress={onBackPress} type="TEXT_ONLY" />
    </View>
  );
  if (loggedIn) return <WithSignOnBackground onHelpRequested={onHelpRequested}>{content}</WithSignOnBackground>;
  return (
    <AuthenticationBasicScreen>
      <ScrollView contentContainerStyle={styles.scrolled}>{content}</ScrollView>
    </AuthenticationBasicScreen>
  );
}

const WithSignOnBackground = ({ onHelpRequested, children }: { onHelpRequested(): void; children: ReactNode }) => (
  <SignOnBackground>
    <ToolbarHeader
      bgColor={colors.TRANSPARENT}
      rightIcon={
        <View style={styles.help}>
          <HelpChip onPress={onHelpRequested} />
        </View>
      }
    />
    {children}
  </SignOnBackground>
);

type PartProps = { style: object[] };

const Offer = ({ firstName, style }: PartProps & { firstName: string }) => (
  <View style={styles.message}>
    <StyledText style={style}>Deseja adicionar um novo material em sua conta? Confira as informação abaixo.</StyledText>
    {!!firstName && (
      <StyledText style={style}>
        Caso não seja <StyledText cut="Bold">{firstName}</StyledText>, clique em{' '}
        <StyledText cut="Bold">ativar em outra conta</StyledText>.
      </StyledText>
    )}
  </View>
);

const Doubt = ({ firstName, style }: PartProps & { firstName: string }) => (
  <View style={styles.message}>
    <StyledText style={style}>
      Vimos que o convite que você está ativando não condiz com as informações cadastradas em seu{' '}
      <StyledText cut="Bold">Orvana</StyledText>, caso deseje ativar o material de outra pessoa clique em{' '}
      <StyledText cut="BoldItalic">Ativar em outra conta</StyledText>
    </StyledText>
    <StyledText style={style}>
      {firstName}, caso deseje adicionar o material abaixo, clique em{' '}
      <StyledText cut="BoldItalic">Continuar</StyledText>.
    </StyledText>
  </View>
);

const InviteLine = ({ invite, style }: PartProps & { invite: SignupState }) => (
  <StyledText style={style}>
    {!!invite.invitedName && <StyledText cut="Bold">Convite de {invite.invitedName} - </StyledText>}
    <StyledText cut="Bold">{invite.schoolYear?.name}</StyledText> no(a){' '}
    <StyledText cut="Bold">
      {invite.organizationName}
      {invite.schoolUnit && ` - ${invite.schoolUnit.name}`}
    </StyledText>
    {!!invite.year && ` para o ano de ${invite.year}`}
  </StyledText>
);

/** Signed-in users see the invitation on a dark picture, all others on a plain frame. */
const getColors = (loggedIn: boolean) =>
  loggedIn
    ? {
        commonTextColor: colors.NEUTRAL_LIGHTEST,
        chipButtonColor: colors.NEUTRAL_LIGHTEST,
        inviteInfoBackgroundColor: colors.FADED_WHITE,
        tokenBackgroundColor: colors.FADED_WHITE,
      }
    : {
        commonTextColor: colors.NEUTRAL_XXDARK,
        chipButtonColor: colors.DARK_BLUE,
        inviteInfoBackgroundColor: colors.LIGHTEST_BLUE,
        tokenBackgroundColor: colors.NEUTRAL_XLIGHT,
      };

const styles = styleSheet.create({
  scrolled: { flexGrow: 1 },
  help: { marginRight: 16 },
  content: {
    alignItems: 'center',
    alignSelf: 'center',
    flexGrow: 1,
    gap: 16,
    justifyContent: 'space-evenly',
    maxWidth: 600,
    padding: 24,
    width: '100%',
  },
  code: { flexDirection: 'row', gap: 6 },
  letter: { alignItems: 'center', borderRadius: 4, height: 40, justifyContent: 'center', width: 35 },
  letterText: { fontSize: 18 },
  greeting: { fontSize: 24, textAlign: 'center' },
  message: { gap: 12 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  invite: { borderRadius: 8, gap: 8, padding: 16, width: '100%' },
  doubted: {
    backgroundColor: hexToRGBA(colors.FEEDBACK_ATTENTION_DARK, 0.15),
    borderColor: colors.FEEDBACK_ATTENTION_DARKEST,
    borderWidth: 1,
  },
  alert: { alignItems: 'center', flexDirection: 'row', gap: 8, justifyContent: 'center' },
  alertText: { flexShrink: 1 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, justifyContent: 'center' },
});
