import { type ComponentType, useRef } from 'react';

/** The second press within it is a double press, and so is each further one. In ms. */
const longestGap = 2000;

interface Presses {
  onPress?(): void;
  onDoublePress?(): void;
}

/** The touchable, which tells a double press apart. The first press of one was already told. */
export function withDoublePress<Props extends { onPress?: unknown }>(Touchable: ComponentType<Props>) {
  function DoublePressWrapper({ onPress, onDoublePress, ...props }: Omit<Props, 'onPress'> & Presses) {
    const lastPress = useRef(Number.NEGATIVE_INFINITY);
    const handlePress = () => {
      const now = performance.now();
      const isDouble = now - lastPress.current < longestGap;
      lastPress.current = now;
      if (isDouble && onDoublePress) onDoublePress();
      else onPress?.();
    };
    return <Touchable {...(props as unknown as Props)} onPress={handlePress} />;
  }
  return DoublePressWrapper;
}
