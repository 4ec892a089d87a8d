import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';

/** Which of several tabs is shown, and how to show another: the old one dims, then the next one brightens. */
export function useFadingTab<Tab extends string>(first: Tab) {
  const [tab, setTab] = useState(first);
  const [opacity] = useState(() => new Animated.Value(1));
  const fading = useRef<Animated.CompositeAnimation>(null);
  useEffect(() => () => fading.current?.stop(), []);

  const fade = (toValue: number, duration: number) =>
    Animated.timing(opacity, { toValue, duration, useNativeDriver: true });
  return {
    tab,
    opacity,
    showAtOnce(next: Tab) {
      fading.current?.stop();
      opacity.setValue(1);
      setTab(next);
    },
    show(next: Tab) {
      fading.current?.stop();
      fading.current = fade(0.5, 200);
      fading.current.start(({ finished }) => {
        if (!finished) return;
        setTab(next);
        fading.current = fade(1, 400);
        fading.current.start();
      });
    },
  };
}
