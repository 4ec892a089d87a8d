import SimpleLineIcons from '@expo/vector-icons/SimpleLineIcons';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';

/** How fast a video plays. */
export const RateButton = ({ rate, onPress }: { rate: number; onPress(): void }) => (
  <StyledTouchable
    accessibilityLabel="Alterar velocidade de reprodução do vídeo"
    accessibilityValue={{ text: `${rate.toFixed(1)}x` }}
    onPress={onPress}
    style={styles.button}
  >
    <SimpleLineIcons name="energy" size={20} color={colors.NEUTRAL_LIGHTEST} />
    <Text maxFontSizeMultiplier={1.2} style={styles.rate}>{`${rate.toFixed(1)}x`}</Text>
  </StyledTouchable>
);
RateButton.displayName = 'RateButton';

const styles = styleSheet.create({
  button: { alignItems: 'center', flexDirection: 'row' },
  rate: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, minWidth: 30, textAlign: 'center' },
});
