import { Image, ScrollView, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import maintenance from '@/img/maintenance.png';
import { openConversations } from '@/platform/services/customerMessaging';
import { ChipButton } from '@/ui/buttons/ChipButton';
import type { ScreenNavigator } from '@/ui/navigation';

export const ChapterFromCodeNotFound = ({ navigator }: { navigator: ScreenNavigator }) => (
  <ScrollView contentContainerStyle={styles.content} style={styles.screen}>
    <Image source={maintenance} />
    <Text accessibilityRole="header" style={styles.title}>
      Opa! Parece que tem algo errado, mas não se preocupe, vamos te ajudar!
    </Text>
    <Text style={styles.text}>
      Verifique se o código (ex.: G221) está correto e tente novamente; caso continue dando erro, fale com o suporte.
    </Text>
    <ChipButton label="Voltar para o Orvana" onPress={() => navigator.pop()} size="LARGE" uppercase width={368} />
    <ChipButton label="Falar com o suporte" onPress={openConversations} size="LARGE" type="BORDERED" width={368} />
  </ScrollView>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, gap: 16, justifyContent: 'center', padding: 16 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    maxWidth: 500,
    textAlign: 'center',
  },
  text: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    marginBottom: 16,
    maxWidth: 500,
    textAlign: 'center',
  },
});
