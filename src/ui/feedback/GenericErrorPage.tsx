import { Image, type ImageStyle, type StyleProp, Text, type TextStyle, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import puzzle from '@/img/errorPuzzle.png';
import { ChipButton } from '../buttons/ChipButton';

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
  <View style={styles.page}>
    <Image source={puzzle} style={[styles.picture, imgExtraStyle]} />
    <Text style={[styles.title, titleExtraStyle]}>Aconteceu algo inesperado!</Text>
    <Text style={[styles.subtitle, subtitleExtraStyle]}>
      {'Estamos trabalhando para corrigir.\nPor favor, tente novamente.'}
    </Text>
    <View style={styles.button}>
      <ChipButton size="LARGE" label="Tentar novamente" onPress={onRetry} />
    </View>
  </View>
);
GenericErrorPage.displayName = 'GenericErrorPage';

const styles = styleSheet.create({
  page: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', padding: 24 },
  picture: { height: 84.2, marginBottom: 24, width: 88 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  subtitle: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    marginBottom: 24,
    marginTop: 8,
    maxWidth: 300,
    textAlign: 'center',
  },
  button: { maxWidth: '100%', width: 300 },
});
