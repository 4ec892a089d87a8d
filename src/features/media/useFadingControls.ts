import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

/** In ms. */
const timeToSee = 5000;

/** Controls that appear when they are asked for, and fade once nobody has touched them for a while. */
export function useFadingControls() {
  const [controls] = useState(createFadingControls);
  useEffect(() => controls.stay, [controls]);
  return controls;
}

function createFadingControls() {
  const shown = new Animated.Value(0);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const fade = (toValue: number) =>
    Animated.timing(shown, {
      toValue,
      duration: 400,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false, // it can't animate the height of the controls
    }).start();
  const stay = () => clearTimeout(timer);
  /** Lets the controls fade after `timeToSee`, counted from now. */
  const fadeLater = () => {
    stay();
    timer = setTimeout(() => fade(0), timeToSee);
  };
  return {
    /** 0 while they are hidden, 1 while they are there. */
    shown,
    stay,
    fadeLater,
    show({ toStay }: { toStay: boolean }) {
      if (toStay) stay();
      else fadeLater();
      fade(1);
    },
  };
}
