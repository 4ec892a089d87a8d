/*
 * Draws a dark banner with a picture, two sentences about highlighting and a button that confirms
 * them. It keeps no state: a press only calls `onHighlightTutorialDismiss`, so the banner stays
 * until the parent stops rendering it. Without that callback a press changes nothing.
 */
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import icIllustraDialog from '@/img/icIllustraDialog.png';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

/** Tells once that a paragraph can be highlighted. */
export const HighlightTutorial = ({ onHighlightTutorialDismiss }: { onHighlightTutorialDismiss?: () => void }) => (
  <View style={styles.banner}>
    <Image source={icIllustraDialog} />
    <View style={styles.texts}>
      <Text style={styles.title}>Você pode destacar um trecho do conteúdo e realizar anotações.</Text>
      <Text style={styles.text}>Aperte e segure em cima de um texto para começar a fazer as suas anotações.</Text>
      <NativeTouchable accessibilityRole="button" onPress={onHighlightTutorialDismiss}>
        <View style={styles.button}>
          <Text style={styles.label}>ENTENDI</Text>
        </View>
      </NativeTouchable>
    </View>
  </View>
);
HighlightTutorial.displayName = 'HighlightTutorial';

/**
 * `texts` takes the width that the picture leaves, so the long sentences wrap instead of pushing
 * past the edge. The vertical padding of `button` lies inside the touchable, which makes the small
 * label easier to hit.
 */
const styles = styleSheet.create({
  banner: {
    alignItems: 'center',
    backgroundColor: colors.BACKGROUND_DARK_PURPLE,
    flexDirection: 'row',
    gap: 16,
    padding: 16,
  },
  texts: { flex: 1, gap: 8 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Light', fontSize: 14 },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Light', fontSize: 12 },
  button: { alignSelf: 'flex-start', paddingVertical: 12 },
  label: { color: colors.SUCCESS_GREEN, fontFamily: 'Lato-Bold', fontSize: 12 },
});
