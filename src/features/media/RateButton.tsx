import SimpleLineIcons from '@expo/vector-icons/SimpleLineIcons';
import { Text, TouchableOpacity } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** How fast a video plays. */
export const RateButton = ({ rate, onPress }: { rate: number; onPress(): void }) => (
  <TouchableOpacity
    accessibilityLabel="Alterar velocidade de reprodução do vídeo"
    accessibilityRole="button"
    accessibilityValue={{ text: `${rate.toFixed(1)}x` }}
    hitSlop={10}
    onPress={onPress}
    style={styles.button}
  >
    <SimpleLineIcons name="energy" size={20} color={colors.NEUTRAL_LIGHTEST} />
    <Text maxFontSizeMultiplier={1.2} style={styles.rate}>{`${rate.toFixed(1)}x`}</Text>
  </TouchableOpacity>
);
RateButton.displayName = 'RateButton';

const styles = styleSheet.create({
  button: { alignItems: 'center', flexDirection: 'row' },
  rate: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, minWidth: 30, textAlign: 'center' },
});
