import { Image, Text, View } from 'react-native';
import { ButtonColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import studyGuideAsset from '@/img/studyGuideAsset.png';
import { BaseButtonWithoutPublicConstants as BaseButton } from '@/kit/buttons/BaseButton';

/** Invites the student to the weekly study plan. */
export const StudyGuideSpotlight = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.margins}>
    <View style={styles.card}>
      <Image source={studyGuideAsset} style={styles.picture} />
      <Text style={styles.text}>Descubra o plano de estudo feito para você</Text>
      <BaseButton
        borderRadius={5}
        color={ButtonColors.DARK_BLUE}
        label="Ir para meu plano"
        maskColor={colors.NEUTRAL_LIGHTEST}
        onPress={onPress}
        size="LARGE"
        uppercase
      />
    </View>
  </View>
);

const styles = styleSheet.create({
  /** Opaque: the days scroll under it. */
  margins: { backgroundColor: colors.NEUTRAL_LIGHTEST, paddingBottom: 8, paddingHorizontal: 16 },
  card: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 4,
    borderWidth: 1,
    gap: 12,
    overflow: 'hidden',
    padding: 16,
  },
  picture: { bottom: 0, opacity: 0.3, position: 'absolute', right: 0 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});
