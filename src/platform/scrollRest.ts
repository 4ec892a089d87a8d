import { type RefObject, useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';
import { Platform } from './Platform';

export type ScrollRest = {
  /** The reader begins to drag. */
  onHold(): void;
  /** All movement has ended, whoever began it. Android may say it twice. */
  onRest(offset: { x: number; y: number }): void;
  /** In browsers only: the view has another width, and may have moved by itself. */
  onResized(): void;
};

type Moved = NativeSyntheticEvent<NativeScrollEvent>;

/** In ms: pages that have not moved for so long have come to rest. */
const longestPause = 300;

/** Props with which a scroll view comes to rest on whole pages, and reports when it is dragged and when it rests. */
export function useScrollRest(
  _: RefObject<ScrollViewInstance | null>,
  { onHold, onRest }: ScrollRest,
): ScrollViewProps {
  const isDragged = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    pagingEnabled: true,
    onScrollBeginDrag() {
      clearTimeout(timer.current);
      isDragged.current = true;
      onHold();
    },
    // When TalkBack turns a page, Android tells neither a drag nor an end, only that the pages move.
    onScroll({ nativeEvent: { contentOffset } }: Moved) {
      if (Platform.OS !== 'android' || isDragged.current) return;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onRest(contentOffset), longestPause);
    },
    onMomentumScrollEnd({ nativeEvent }: Moved) {
      isDragged.current = false;
      onRest(nativeEvent.contentOffset);
    },
    // If a drag ends right where the view comes to rest, iOS never calls `onMomentumScrollEnd`.
    onScrollEndDrag({ nativeEvent: { contentOffset, targetContentOffset: target } }: Moved) {
      if (target && target.x === contentOffset.x && target.y === contentOffset.y) onRest(contentOffset);
    },
  };
}
