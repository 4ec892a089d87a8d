import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ScreenNavigator } from '@/kit/navigation';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { endingAnimation } from './endingAnimation';

/** The last screen of a sign-up, once the school has accepted it. */
export const EndingStepScene = ({ navigator }: { navigator: ScreenNavigator }) => (
  <View style={styles.screen}>
    <VectorAnimation
      onEnd={() => navigator.reset({ screen: 'Home' })}
      playing
      source={endingAnimation}
      style={styles.animation}
    />
  </View>
);

const styles = styleSheet.create({
  screen: { alignItems: 'center', backgroundColor: colors.VANTEL_PURPLE, flex: 1, justifyContent: 'center' },
  animation: { aspectRatio: 1, flexShrink: 1, maxWidth: 400, width: '100%' },
});
