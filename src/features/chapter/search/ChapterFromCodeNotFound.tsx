import { Image, ScrollView } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import maintenance from '@/img/maintenance.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Message } from '@/kit/feedback/Message';
import type { ScreenNavigator } from '@/kit/navigation';
import { openConversations } from '@/platform/services/customerMessaging';

export const ChapterFromCodeNotFound = ({ navigator }: { navigator: ScreenNavigator }) => (
  <ScrollView contentContainerStyle={styles.content} style={styles.screen}>
    <Message
      picture={<Image source={maintenance} />}
      text="Verifique se o código (ex.: G221) está correto e tente novamente; caso continue dando erro, fale com o suporte."
      title="Opa! Parece que tem algo errado, mas não se preocupe, vamos te ajudar!"
    >
      <ChipButton label="Voltar para o Orvana" onPress={() => navigator.pop()} size="LARGE" uppercase width={368} />
      <ChipButton label="Falar com o suporte" onPress={openConversations} size="LARGE" type="BORDERED" width={368} />
    </Message>
  </ScrollView>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
});
