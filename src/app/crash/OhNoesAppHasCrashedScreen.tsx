/*
 * Draws the crash notice from its three props alone. The component itself keeps no state and reads
 * no store, so WhiteScreenHandler can put it where the failed tree was. It decides nothing either:
 * closing the app and opening the support chat are both left to callbacks.
 */
import { ScrollView, Text } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Message } from '@/kit/feedback/Message';

interface Props {
  /**
   * Shown exactly as given. WhiteScreenHandler draws this screen only for a code that is not
   * empty, so there is no case here for a missing one.
   */
  errorCode: string;
  onAppCloseRequested(): void;
  onOpenSupportChatPress(): void;
}

/** Drawn in place of the whole app, also when there is no store. */
export const OhNoesAppHasCrashedScreen = ({ errorCode, onAppCloseRequested, onOpenSupportChatPress }: Props) => (
  <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
    <Message
      picture={<Text style={styles.emoji}>{emojis.crossEyes}</Text>}
      text={`Código do erro: ${errorCode}`}
      title={'Ops... aconteceu um erro inesperado.\nSerá necessário fechar o app e abri-lo novamente :-('}
    >
      <ChipButton label="Fechar o Orvana" size={ChipButton.SIZES.LARGE} uppercase onPress={onAppCloseRequested} />
      <Text style={styles.text}>
        Caso o problema persista após tentar novamente, você pode{' '}
        <Text accessibilityRole="link" style={styles.link} onPress={onOpenSupportChatPress}>
          falar com nosso atendimento
        </Text>
      </Text>
    </Message>
  </ScrollView>
);

/**
 * Declared below the component that uses it, which works because the styles are read only on
 * drawing, after the module has been evaluated. `flexGrow` lets short content fill the screen
 * while longer content can still scroll.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
  emoji: { fontSize: 60 },
  text: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  link: { color: colors.BLUE, textDecorationLine: 'underline' },
});
