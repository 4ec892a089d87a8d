import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import womanHoldingBooksAndLightbulb from '@/img/womanHoldingBooksAndLightbulb.png';
import { ChipButton } from '@/ui/buttons/ChipButton';

export const ChapterRatingSuccess = ({ onPressCloseChapterRating }: { onPressCloseChapterRating(): void }) => (
  <View style={styles.page}>
    <Image accessibilityLabel="Mulher com livros segurando uma lâmpada" source={womanHoldingBooksAndLightbulb} />
    <Text accessibilityRole="header" style={styles.title}>
      Recebemos a sua avaliação!
    </Text>
    <Text style={styles.text}>Agradecemos por nos apoiar na construção de um conteúdo cada vez melhor!</Text>
    <View style={styles.button}>
      <ChipButton color={colors.BUTTON_BLUE_MEDIUM} label="Voltar" onPress={onPressCloseChapterRating} size="LARGE" />
    </View>
  </View>
);

const styles = styleSheet.create({
  page: { alignItems: 'center', flexGrow: 1, gap: 16, justifyContent: 'center', padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20, textAlign: 'center' },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    maxWidth: 400,
    textAlign: 'center',
  },
  button: { marginTop: 16, maxWidth: layoutConstants.CHAPTER_RATING_WIDTH, width: '100%' },
});
