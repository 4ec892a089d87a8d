import { ScrollView, Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/ui/buttons/ChipButton';

interface Props {
  errorCode: string;
  onAppCloseRequested(): void;
  onOpenSupportChatPress(): void;
}

/** Drawn in place of the whole app, also when there is no store. */
export const OhNoesAppHasCrashedScreen = ({ errorCode, onAppCloseRequested, onOpenSupportChatPress }: Props) => (
  <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
    <Text style={styles.emoji}>{emojis.crossEyes}</Text>
    <Text style={styles.title}>
      Ops... aconteceu um erro inesperado.{'\n'}Será necessário fechar o app e abri-lo novamente :-(
    </Text>
    <Text style={styles.text}>Código do erro: {errorCode}</Text>
    <View style={styles.button}>
      <ChipButton label="Fechar o Orvana" size={ChipButton.SIZES.LARGE} uppercase onPress={onAppCloseRequested} />
    </View>
    <Text style={styles.text}>
      Caso o problema persista após tentar novamente, você pode{' '}
      <Text accessibilityRole="link" style={styles.link} onPress={onOpenSupportChatPress}>
        falar com nosso atendimento
      </Text>
    </Text>
  </ScrollView>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', padding: 24 },
  emoji: { fontSize: 60, marginBottom: 24 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    lineHeight: 25,
    marginBottom: 16,
    textAlign: 'center',
  },
  text: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  button: { marginVertical: 32 },
  link: { color: colors.BLUE, textDecorationLine: 'underline' },
});
