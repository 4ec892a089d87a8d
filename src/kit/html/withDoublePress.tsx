import { type ComponentType, useRef } from 'react';

/** The second press within it is a double press, and so is each further one. In ms. */
const longestGap = 2000;

interface Presses {
  onPress?(): void;
  onDoublePress?(): void;
}

/** What a touchable calls at each press, to tell a double one apart. The first press of one was already told. */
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

/** The touchable, which tells double presses too. */
export function withDoublePress<Props extends { onPress?: unknown }>(Touchable: ComponentType<Props>) {
  return function DoublePressWrapper({ onPress, onDoublePress, ...props }: Omit<Props, 'onPress'> & Presses) {
    return <Touchable {...(props as unknown as Props)} onPress={useDoublePress({ onPress, onDoublePress })} />;
  };
}
