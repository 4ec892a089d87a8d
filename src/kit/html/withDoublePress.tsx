import { type ComponentType, useRef } from 'react';

/** In ms. A press that comes so soon after another makes a double press, and so does each further one. */
const longestGap = 2000;

interface Presses {
  onPress?(): void;
  onDoublePress?(): void;
}

/** Returns what a touchable calls at each press. The first half of a double press has already called `onPress`. */
export function useDoublePress({ onPress, onDoublePress }: Presses) {
  const lastPress = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = performance.now();
    const isDouble = now - lastPress.current < longestGap;
    lastPress.current = now;
    if (isDouble && onDoublePress) onDoublePress();
    else onPress?.();
  };
}

/** Gives a touchable the property `onDoublePress`. */
export function withDoublePress<Props extends { onPress?: unknown }>(Touchable: ComponentType<Props>) {
  return function DoublePressWrapper({ onPress, onDoublePress, ...props }: Omit<Props, 'onPress'> & Presses) {
    return <Touchable {...(props as unknown as Props)} onPress={useDoublePress({ onPress, onDoublePress })} />;
  };
}
