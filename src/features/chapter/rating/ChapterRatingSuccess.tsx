import { Image, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import womanHoldingBooksAndLightbulb from '@/img/womanHoldingBooksAndLightbulb.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Message } from '@/kit/feedback/Message';

export const ChapterRatingSuccess = ({ onPressCloseChapterRating }: { onPressCloseChapterRating(): void }) => (
  <Message
    picture={
      <Image accessibilityLabel="Mulher com livros segurando uma lâmpada" source={womanHoldingBooksAndLightbulb} />
    }
    text="Agradecemos por nos apoiar na construção de um conteúdo cada vez melhor!"
    title="Recebemos a sua avaliação!"
  >
    <View style={styles.button}>
      <ChipButton color={colors.BUTTON_BLUE_MEDIUM} label="Voltar" onPress={onPressCloseChapterRating} size="LARGE" />
    </View>
  </Message>
);

const styles = styleSheet.create({ button: { maxWidth: layoutConstants.CHAPTER_RATING_WIDTH, width: '100%' } });
