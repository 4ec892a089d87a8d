import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** Slides a button in and out. The value is 0 while the button is out of sight, and 1 when it is in its place. */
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
