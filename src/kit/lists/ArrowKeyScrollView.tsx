import { type RefObject, useCallback, useContext, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps, TextInput } from 'react-native';
import { codes, onReleased } from '@/platform/hardwareKeys';
import { createListeners } from '@/platform/listeners';
import { EndReachedContext } from '../contexts/EndReachedContext';
import { InViewContext } from '../contexts/InViewContext';

/** How far one press scrolls, in parts of the view's height. */
const stride = 0.5;

interface ArrowKeyScrollViewProps extends ScrollViewProps {
  ref: RefObject<ScrollViewInstance | null>;
}

/** A scroll view that also scrolls by the arrow keys. While somebody types, the keys only move the caret. */
export function ArrowKeyScrollView({ ref, onScroll, onLayout, ...props }: ArrowKeyScrollViewProps) {
  const height = useRef(0);
  const offset = useRef(0);
  const [endReached] = useState(() => createListeners());
  const move = useCallback(
    (direction: number) => {
      const y = Math.max(0, offset.current + direction * stride * height.current);
      ref.current?.scrollTo({ y, animated: true });
    },
    [ref],
  );
  return (
    <EndReachedContext value={endReached}>
      <ArrowKeys onPress={move} />
      <ScrollView
        ref={ref}
        scrollEventThrottle={100}
        {...props}
        onLayout={(event) => {
          height.current = event.nativeEvent.layout.height;
          onLayout?.(event);
        }}
        onScroll={(event) => {
          const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
          offset.current = contentOffset.y;
          if (contentSize.height - contentOffset.y < 3 * layoutMeasurement.height) endReached.tell();
          onScroll?.(event);
        }}
      />
    </EndReachedContext>
  );
}

/**
 * Hears the keys while its page is in view. This is a component of its own: otherwise each turn of the pages would draw
 * the whole scroll view again.
 */
function ArrowKeys({ onPress }: { onPress(direction: number): void }) {
  const isInView = useContext(InViewContext);
  useEffect(() => {
    if (!isInView) return;
    return onReleased((code) => {
      const direction = Number(code === codes.down) - Number(code === codes.up);
      if (!direction || TextInput.State.currentlyFocusedInput()) return false;
      onPress(direction);
      return true;
    });
  }, [isInView, onPress]);
  return null;
}
