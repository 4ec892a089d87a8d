import { View } from 'react-native';
import { colors } from '@/common/colors';
import { styleSheet } from '@/common/styleSheet';
import { VectorAnimation } from '@/platform/VectorAnimation';
import { ChipButton } from '@/ui/buttons/ChipButton';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';
import { endingAnimation } from './endingAnimation';

interface EndingStepProps {
  onAnimationFinish(): void;
  /** Given when the sign-up has failed. */
  onRetryPress?(): void;
}

export const EndingStep = ({ onAnimationFinish, onRetryPress }: EndingStepProps) => (
  <View style={styles.screen}>
    <VectorAnimation onEnd={onAnimationFinish} playing source={endingAnimation} style={styles.animation} />
    {onRetryPress && (
      <View style={styles.failure}>
        <StyledText style={signOnStyles.text}>
          Sua conta foi criada, mas ainda falta um passo: não conseguimos falar com a escola.
        </StyledText>
        <ChipButton
          allowFontScaling={false}
          color={colors.NEUTRAL_LIGHTEST}
          label="Tentar novamente"
          maskColor={colors.VANTEL_PURPLE}
          onPress={onRetryPress}
          size="LARGE"
        />
      </View>
    )}
  </View>
);

const styles = styleSheet.create({
  screen: { alignItems: 'center', backgroundColor: colors.VANTEL_PURPLE, flex: 1, justifyContent: 'center' },
  animation: { aspectRatio: 1, flexShrink: 1, maxWidth: 400, width: '100%' },
  failure: { alignItems: 'center', gap: 24, padding: 24 },
});
