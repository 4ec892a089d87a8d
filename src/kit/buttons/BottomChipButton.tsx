import { useState } from 'react';
import { Animated } from 'react-native';
import { colors as palette } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GradientChipButton, type GradientChipButtonProps } from './GradientChipButton';
import { useSlide } from './useSlide';

type BottomChipButtonProps = Omit<GradientChipButtonProps, 'height' | 'width'> & {
  /** Space left under the button. */
  bottomPosition?: number;
  /** Turning true slides the button in; turning back to false does nothing. */
  transitionIn?: boolean;
  transitionOut?: boolean;
};

/** In points: how far a hidden button reaches below the lower edge of its parent. */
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
  const [isShown, setShown] = useState(true);
  const [before, setBefore] = useState({ transitionIn, transitionOut });
  if (transitionIn !== before.transitionIn || transitionOut !== before.transitionOut) {
    setBefore({ transitionIn, transitionOut });
    if (transitionIn && !before.transitionIn) setShown(true);
    else if (transitionOut && !before.transitionOut) setShown(false);
  }
  const shown = useSlide(isShown, transitionIn ? 0 : 1);
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [0, -(HIDDEN_BY + bottomPosition)] });
  return (
    <Animated.View
      aria-hidden={!isShown}
      pointerEvents={isShown ? 'box-none' : 'none'}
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
