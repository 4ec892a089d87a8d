import type { ReactNode } from 'react';
import { Animated } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSlide } from './useSlide';

const HEIGHT = 70;

/** Holds a floating button at the foot of its parent, and slides it out of sight when it isn't wanted. */
export function FloatingButtonPositioner({ visible = true, children }: { visible?: boolean; children: ReactNode }) {
  const translateY = useSlide(visible).interpolate({ inputRange: [0, 1], outputRange: [HEIGHT, 0] });
  return (
    <Animated.View
      aria-hidden={!visible}
      pointerEvents={visible ? 'box-none' : 'none'}
      style={[styles.holder, { transform: [{ translateY }] }]}
    >
      {children}
    </Animated.View>
  );
}

const styles = styleSheet.create({
  holder: {
    alignItems: 'center',
    backgroundColor: colors.TRANSPARENT,
    bottom: 0,
    height: HEIGHT,
    justifyContent: 'center',
    left: 0,
    position: 'absolute',
    right: 0,
  },
});
