import { Animated, StyleSheet } from 'react-native';
import { colors } from '@/common/styles/colors';

interface OverlayProps {
  opacity: Animated.WithAnimatedValue<number>;
  onPress?: () => void;
}

/** The dimmed screen under a dialog. No button for screen readers: they would begin with it, and it has no name. */
export const Overlay = ({ opacity, onPress }: OverlayProps) => (
  <Animated.View
    onResponderRelease={onPress}
    onStartShouldSetResponder={() => true}
    style={[StyleSheet.absoluteFill, { backgroundColor: colors.NEUTRAL_DARKEST, opacity }]}
    testID="modal-overlay"
  />
);
