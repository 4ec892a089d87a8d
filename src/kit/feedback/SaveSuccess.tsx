import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useCallback, useEffect, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_ChipButton } from '../buttons/DEPRECATED_ChipButton';
import { Stepper } from './Stepper';

interface SaveSuccessProps {
  mainMessage?: string;
  visible?: boolean;
  /** False: a stepper first shows how the step before `currentStep` is finished. */
  skipStepperAnimation?: boolean;
  numberOfSteps?: number;
  /** From 1. */
  currentStep?: number;
  onOpenPress?(): void;
  onDismiss?(): void;
}

/** Says that a file is now in the person's Drive. Covers its whole parent. */
export function SaveSuccess({
  mainMessage,
  visible = true,
  skipStepperAnimation = true,
  numberOfSteps = 3,
  currentStep = 3,
  onOpenPress,
  onDismiss,
}: SaveSuccessProps) {
  const [shown] = useState(() => new Animated.Value(0));
  const show = useCallback(() => {
    Animated.timing(shown, { toValue: 1, delay: 500, duration: 500, useNativeDriver: true }).start();
  }, [shown]);
  useEffect(() => {
    if (visible && skipStepperAnimation) show();
  }, [visible, skipStepperAnimation, show]);
  if (!visible) return null;

  const opacity = { opacity: shown };
  return (
    <View accessibilityViewIsModal style={[StyleSheet.absoluteFill, styles.layer]}>
      {!skipStepperAnimation && (
        <Animated.View style={[styles.steps, { opacity: Animated.subtract(1, shown) }]}>
          <Stepper
            animated
            borderWidth={2}
            callbackAnimation={show}
            currentStepIndex={currentStep - 1}
            radiusSize={18}
            steps={Array.from({ length: numberOfSteps }, () => ({}))}
          />
        </Animated.View>
      )}
      <Animated.View style={[styles.band, opacity]}>
        <Text style={styles.message}>{mainMessage}</Text>
      </Animated.View>
      <Animated.View style={[styles.band, styles.middle, opacity]}>
        <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="google-drive" size={70} />
      </Animated.View>
      <Animated.View style={[styles.band, styles.buttons, opacity]}>
        <DEPRECATED_ChipButton hasInvertedColors label="Abrir no Drive" onPress={onOpenPress} type="primary" />
        <DEPRECATED_ChipButton hasInvertedColors label="Fechar" onPress={onDismiss} type="secondary" />
      </Animated.View>
    </View>
  );
}

const styles = styleSheet.create({
  layer: { backgroundColor: colors.BLUE_TWO, paddingVertical: 65 },
  steps: { bottom: 0, justifyContent: 'center', left: 50, position: 'absolute', right: 50, top: 0 },
  band: { alignItems: 'center', flex: 1 },
  message: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    marginHorizontal: 60,
    textAlign: 'center',
  },
  middle: { justifyContent: 'center' },
  buttons: { gap: 16, justifyContent: 'flex-end' },
});
