import { useContext } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { colors } from '@/common/styles/colors';
import { DialogContext } from '../contexts/DialogContext';

interface OverlayProps {
  opacity: Animated.WithAnimatedValue<number>;
  onPress?: () => void;
}

/** The dimmed screen under a dialog. No button for screen readers: they would begin with it, and it has no name. */
export function Overlay({ opacity, onPress }: OverlayProps) {
  const dialog = useContext(DialogContext);
  return (
    <Animated.View
      onResponderRelease={() => !dialog.hasJustCome() && onPress?.()}
      onStartShouldSetResponder={() => true}
      style={[StyleSheet.absoluteFill, { backgroundColor: colors.NEUTRAL_DARKEST, opacity }]}
      testID="modal-overlay"
    />
  );
}
