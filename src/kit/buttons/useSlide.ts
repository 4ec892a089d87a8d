import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** Moves a button between 0, below the edge, and 1, in its place. */
export function useSlide(isShown: boolean, start = isShown ? 1 : 0) {
  const [shown] = useState(() => new Animated.Value(start));
  useEffect(() => {
    const pace = isShown ? { toValue: 1, delay: 350, duration: 100 } : { toValue: 0, duration: 200 };
    const slide = Animated.timing(shown, { ...pace, useNativeDriver: true });
    slide.start();
    return () => slide.stop();
  }, [shown, isShown]);
  return shown;
}
