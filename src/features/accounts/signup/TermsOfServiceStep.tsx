import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { privacyPolicyURL, privacyWarningURL, termsOfServiceURL } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CheckBox } from '@/kit/forms/CheckBox';
import { openLink } from '@/kit/openLink';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { PageLink } from '../PageLink';
import { StyledText } from '../StyledText';
import { AuthenticationStepContainer } from './AuthenticationStepContainer';

interface TermsOfServiceStepProps {
  productName: string;
  isSending: boolean;
  onBackPress(): void;
  onNextPress(): void;
}

export function TermsOfServiceStep({ productName, isSending, onBackPress, onNextPress }: TermsOfServiceStepProps) {
  const [isWarningAccepted, setWarningAccepted] = useState(false);
  const [isTermsAccepted, setTermsAccepted] = useState(false);
  return (
    <AuthenticationStepContainer
      buttonsData={[
        { label: 'Voltar', disabled: isSending, onPress: onBackPress },
        {
          label: 'Continuar',
          type: 'FILLED',
          disabled: !isWarningAccepted || !isTermsAccepted,
          loading: isSending,
          onPress: onNextPress,
        },
      ]}
      subsubtitle="Para informações mais detalhadas, acesse abaixo nossa Política de Privacidade"
      subtitle={`A Vantel precisa tratar alguns dos seus dados pessoais para possibilitar a utilização do ${productName} e dar suporte às atividades da empresa. Os dados usados dependem da categoria de Usuário e outros dados podem ser coletados por meio de cookies.`}
      subtitleStyle={styles.subtitle}
      title="Antes de continuar é necessário ler e concordar com os termos e condições."
      titleStyle={styles.title}
    >
      <View style={styles.rows}>
        <Document address={privacyWarningURL} name="AVISO DE PRIVACIDADE" />
        <Document address={privacyPolicyURL} name="POLÍTICA DE PRIVACIDADE" />
        <Document address={termsOfServiceURL} name="TERMOS DE USO" />
        <Consent isGiven={isWarningAccepted} onPress={() => setWarningAccepted(!isWarningAccepted)}>
          <StyledText style={styles.consentText}>
            Li e concordo com o <PageLink address={privacyWarningURL} text="aviso de privacidade" /> e a{' '}
            <PageLink address={privacyPolicyURL} text="política de privacidade" />
          </StyledText>
        </Consent>
        <Consent isGiven={isTermsAccepted} onPress={() => setTermsAccepted(!isTermsAccepted)}>
          <StyledText style={styles.consentText}>
            Li e concordo com os <PageLink address={termsOfServiceURL} text="termos de uso" />
          </StyledText>
        </Consent>
      </View>
    </AuthenticationStepContainer>
  );
}

function Document({ name, address }: { name: string; address: string }) {
  return (
    <View style={styles.document}>
      <StyledText cut="Bold" style={styles.documentName}>
        {name}
      </StyledText>
      <NativeTouchable accessibilityLabel={name} accessibilityRole="link" onPress={() => openLink(address)}>
        <View style={styles.open}>
          <MaterialIcons color={colors.NEUTRAL_XDARK} name="open-in-new" size={20} />
        </View>
      </NativeTouchable>
    </View>
  );
}

const Consent = ({ isGiven, onPress, children }: { isGiven: boolean; onPress(): void; children: ReactNode }) => (
  <View style={styles.consent}>
    <CheckBox checked={isGiven} containerStyles={styles.checkBox} iconStyles={styles.icon} onPress={onPress}>
      {children}
    </CheckBox>
  </View>
);

const styles = styleSheet.create({
  title: { marginBottom: 0 },
  subtitle: { marginBottom: 10 },
  rows: { gap: 8 },
  document: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingLeft: 16,
  },
  documentName: { color: colors.NEUTRAL_XDARK, fontSize: 12 },
  open: { padding: 10 },
  consent: { backgroundColor: colors.LIGHT_BLUE, flexDirection: 'row', paddingHorizontal: 12 },
  checkBox: { justifyContent: 'flex-start', paddingVertical: 12 },
  icon: { color: colors.DARK_BLUE },
  consentText: { color: colors.DARK_BLUE, flex: 1, fontSize: 14, lineHeight: 20 },
});
