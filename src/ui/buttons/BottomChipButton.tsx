import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { colors as palette } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GradientChipButton, type GradientChipButtonProps } from './GradientChipButton';

type BottomChipButtonProps = Omit<GradientChipButtonProps, 'height' | 'width'> & {
  /** Space left under the button. */
  bottomPosition?: number;
  /** Turning true slides the button in; turning back to false does nothing. */
  transitionIn?: boolean;
  transitionOut?: boolean;
};

/** Far enough below the edge to hide the button whole. */
const HIDDEN_BY = 50;

/** The confirming action at the foot of a screen. */
export function BottomChipButton({
  disabled = false,
  bottomPosition = 10,
  transitionIn = true,
  transitionOut = false,
  testID = 'bottom-chip-btn',
  ...button
}: BottomChipButtonProps) {
  const [shown] = useState(() => new Animated.Value(transitionIn ? 0 : 1));
  const [isHidden, setHidden] = useState(false);
  const before = useRef({ transitionIn: false, transitionOut });
  useEffect(() => {
    const { transitionIn: wasIn, transitionOut: wasOut } = before.current;
    before.current = { transitionIn, transitionOut };
    if (transitionIn && !wasIn) {
      setHidden(false);
      Animated.timing(shown, { toValue: 1, delay: 350, duration: 100, useNativeDriver: true }).start();
    } else if (transitionOut && !wasOut) {
      setHidden(true);
      Animated.timing(shown, { toValue: 0, duration: 200, useNativeDriver: true }).start();
    }
  }, [shown, transitionIn, transitionOut]);

  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [0, -(HIDDEN_BY + bottomPosition)] });
  return (
    <Animated.View
      aria-hidden={isHidden}
      pointerEvents={isHidden ? 'none' : 'box-none'}
      style={[styles.holder, { transform: [{ translateY }] }, disabled && styles.disabled]}
    >
      <GradientChipButton {...button} disabled={disabled} testID={testID} />
    </Animated.View>
  );
}

const styles = styleSheet.create({
  holder: { position: 'absolute', left: 0, right: 0, bottom: -HIDDEN_BY, backgroundColor: palette.TRANSPARENT },
  disabled: { opacity: 0.35 },
});
