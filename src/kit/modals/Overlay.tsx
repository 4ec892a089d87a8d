import { useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { colors } from '@/common/styles/colors';

interface OverlayProps {
  opacity: Animated.WithAnimatedValue<number>;
  onPress?: () => void;
}

/** Within so many ms it is the second tap of two on what opened the dialog: nobody has seen that yet. */
const tooSoon = 400;

/** The dimmed screen under a dialog. No button for screen readers: they would begin with it, and it has no name. */
export function Overlay({ opacity, onPress }: OverlayProps) {
  const [cameAt] = useState(() => performance.now());
  return (
    <Animated.View
      onResponderRelease={() => performance.now() - cameAt > tooSoon && onPress?.()}
      onStartShouldSetResponder={() => true}
      style={[StyleSheet.absoluteFill, { backgroundColor: colors.NEUTRAL_DARKEST, opacity }]}
      testID="modal-overlay"
    />
  );
}
