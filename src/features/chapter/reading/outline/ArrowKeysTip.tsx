import { Image, StyleSheet, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import keys from '@/img/arrowKeys.png';
import smiley from '@/img/smiley.png';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { type OneTimeProps, oneTimeShow } from '@/kit/tips/oneTimeShow';

/** Tells once, on a Chromebook, how its keys turn the pages. */
export const ArrowKeysTip = oneTimeShow('arrowKeysTipDone')(function ArrowKeysTip({
  arrowKeysTipDone,
  oneTimeReady,
  onShown,
}: OneTimeProps<'arrowKeysTipDone'>) {
  if (!oneTimeReady || arrowKeysTipDone) return null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.page]}>
      <Image source={smiley} />
      <Text style={[styles.text, styles.title]}>Dica de Uso:</Text>
      <Image source={keys} />
      <Text style={styles.text}>Para navegar entre as páginas, utilize as setas do teclado.</Text>
      <DEPRECATED_ChipButton
        label="Entendi"
        onPress={() => void onShown('arrowKeysTipDone')}
        primaryColor={colors.BRAND_GREEN}
        type="primary"
      />
    </View>
  );
});

const styles = styleSheet.create({
  page: {
    alignItems: 'center',
    backgroundColor: colors.FADED_DARK_PURPLE,
    gap: 24,
    justifyContent: 'center',
    padding: 24,
  },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 18, textAlign: 'center' },
  title: { fontFamily: 'Lato-Bold', fontSize: 24 },
});
