import { type ReactNode, useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

const HEIGHT = 70;

/** Holds a floating action at the foot of its parent, and slides it out of sight when it isn't wanted. */
export function FloatingButtonPositioner({ visible = true, children }: { visible?: boolean; children: ReactNode }) {
  const [offset] = useState(() => new Animated.Value(visible ? 0 : HEIGHT));
  useEffect(() => {
    const pace = visible ? { toValue: 0, delay: 350, duration: 100 } : { toValue: HEIGHT, duration: 200 };
    const slide = Animated.timing(offset, { ...pace, useNativeDriver: true });
    slide.start();
    return () => slide.stop();
  }, [offset, visible]);
  return (
    <Animated.View
      aria-hidden={!visible}
      pointerEvents={visible ? 'box-none' : 'none'}
      style={[styles.holder, { transform: [{ translateY: offset }] }]}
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
