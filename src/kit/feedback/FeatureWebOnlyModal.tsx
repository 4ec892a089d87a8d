import { Image, Text, View } from 'react-native';
import { webAppURL } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import blankAssignmentArt from '@/img/blankAssignmentArt.png';
import { ChipButton } from '../buttons/ChipButton';
import { BottomModal } from '../modals/BottomModal';

interface FeatureWebOnlyModalProps {
  isVisible: boolean;
  title: string;
  text: string;
  /** What a computer is for: it ends the sentence "Acesse … de um computador para". */
  featureText: string;
  onDismiss(): void;
}

/** Sends people to a computer for what phones don't offer. */
export const FeatureWebOnlyModal = ({ isVisible, title, text, featureText, onDismiss }: FeatureWebOnlyModalProps) => (
  <BottomModal onDismissRequest={onDismiss} visible={isVisible}>
    <View style={styles.column}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Image source={blankAssignmentArt} style={styles.picture} />
      <Text style={styles.text}>{text}</Text>
      <Text style={styles.text}>
        Acesse <Text style={styles.bold}>{webAppURL}</Text> de um computador para {featureText}
      </Text>
      <ChipButton label="Entendi" onPress={onDismiss} width={196} />
    </View>
  </BottomModal>
);

const styles = styleSheet.create({
  column: { alignItems: 'center', gap: 24, minHeight: 500, padding: 32 },
  title: {
    color: colors.NEUTRAL_DARKEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    lineHeight: 28,
    textAlign: 'center',
  },
  picture: { height: 145, resizeMode: 'contain', width: 170 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 21, textAlign: 'center' },
  bold: { fontFamily: 'Lato-Bold' },
});
