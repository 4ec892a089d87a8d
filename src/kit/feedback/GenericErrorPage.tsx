import { Image, type ImageStyle, type StyleProp, type TextStyle, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import puzzle from '@/img/errorPuzzle.png';
import { ChipButton } from '../buttons/ChipButton';
import { Message } from './Message';

interface GenericErrorPageProps {
  onRetry: () => void;
  imgExtraStyle?: StyleProp<ImageStyle>;
  titleExtraStyle?: StyleProp<TextStyle>;
  subtitleExtraStyle?: StyleProp<TextStyle>;
}

/** For a failure that nobody foresaw, and that may be over at the next try. */
export const GenericErrorPage = ({
  onRetry,
  imgExtraStyle,
  titleExtraStyle,
  subtitleExtraStyle,
}: GenericErrorPageProps) => (
  <Message
    picture={<Image source={puzzle} style={[styles.picture, imgExtraStyle]} />}
    text={'Estamos trabalhando para corrigir.\nPor favor, tente novamente.'}
    textStyle={[styles.text, subtitleExtraStyle]}
    title="Aconteceu algo inesperado!"
    titleStyle={titleExtraStyle}
  >
    <View style={styles.button}>
      <ChipButton size="LARGE" label="Tentar novamente" onPress={onRetry} />
    </View>
  </Message>
);
GenericErrorPage.displayName = 'GenericErrorPage';

const styles = styleSheet.create({
  picture: { height: 84.2, width: 88 },
  text: { maxWidth: 300 },
  button: { maxWidth: '100%', width: 300 },
});
