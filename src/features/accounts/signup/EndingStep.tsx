import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';
import { endingAnimation } from './endingAnimation';

interface EndingStepProps {
  /** The animation is over before the school has answered. */
  isWaiting: boolean;
  onAnimationFinish(): void;
  failure?: { text: string; wayOn: string; go(): void };
}

export const EndingStep = ({ isWaiting, onAnimationFinish, failure }: EndingStepProps) => (
  <View style={styles.screen}>
    <VectorAnimation onEnd={onAnimationFinish} playing source={endingAnimation} style={styles.animation} />
    {isWaiting && (
      <View style={styles.spinner}>
        <BaseSpinner color={colors.NEUTRAL_LIGHTEST} />
      </View>
    )}
    {failure && (
      <View style={styles.failure}>
        <StyledText style={signOnStyles.text}>{failure.text}</StyledText>
        <ChipButton
          allowFontScaling={false}
          color={colors.NEUTRAL_LIGHTEST}
          label={failure.wayOn}
          maskColor={colors.VANTEL_PURPLE}
          onPress={failure.go}
          size="LARGE"
        />
      </View>
    )}
  </View>
);

const styles = styleSheet.create({
  screen: { alignItems: 'center', backgroundColor: colors.VANTEL_PURPLE, flex: 1, justifyContent: 'center' },
  animation: { aspectRatio: 1, flexShrink: 1, maxWidth: 400, width: '100%' },
  spinner: { bottom: 48, position: 'absolute' },
  failure: { alignItems: 'center', gap: 24, padding: 24 },
});
