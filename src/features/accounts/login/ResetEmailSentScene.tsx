import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { HelpButton } from '@/kit/buttons/iconButtons';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import type { ScreenNavigator } from '@/kit/navigation';
import { ClearPill } from '../ClearPill';
import { Logo } from '../Logo';
import { SignOnBackground } from '../SignOnBackground';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';

export const ResetEmailSentScene = ({ navigator }: { navigator: ScreenNavigator }) => (
  <SignOnBackground>
    <ToolbarHeader
      bgColor={colors.TRANSPARENT}
      rightIcon={<HelpButton onPress={() => navigator.present({ screen: 'AuthenticationHelp' })} />}
    >
      <Logo small />
    </ToolbarHeader>
    <View style={signOnStyles.content}>
      <MaterialIcons color={colors.NEUTRAL_LIGHTEST} name="drafts" size={44} />
      <StyledText cut="Light" style={signOnStyles.title}>
        Verifique o e-mail cadastrado!
      </StyledText>
      <StyledText style={signOnStyles.text}>
        Acabamos de enviar um link de redefiniçao de senha para o(s) e-mail(s) cadastrado(s) no Orvana. Não se esqueça
        de checar a caixa de spam também.
      </StyledText>
      <ClearPill label="Fazer login" onPress={() => navigator.pop()} testID="to-login-btn" />
    </View>
  </SignOnBackground>
);
