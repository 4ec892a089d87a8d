import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

interface PulseProps {
  isActive: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Lets its content grow and shrink twice. */
export function Pulse({ isActive, style, children }: PulseProps) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!isActive) return;
    const scaleTo = (toValue: number, delay: number) =>
      Animated.timing(scale, { toValue, delay, duration: 400, useNativeDriver: true });
    const pulse = Animated.sequence([scaleTo(1.15, 200), scaleTo(1, 50), scaleTo(1.15, 50), scaleTo(1, 50)]);
    pulse.start();
    return () => {
      pulse.stop();
      scale.setValue(1);
    };
  }, [isActive, scale]);
  return <Animated.View style={[style, { transform: [{ scale }] }]}>{children}</Animated.View>;
}
