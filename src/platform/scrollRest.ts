import type { RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

export type ScrollRest = {
  /** The reader begins to drag. */
  onHold(): void;
  /** All movement has ended, whoever began it. Android may say it twice. */
  onRest(offset: { x: number; y: number }): void;
  /** In browsers only: the view has another width, and may have moved by itself. */
  onResized(): void;
};

type Moved = NativeSyntheticEvent<NativeScrollEvent>;

/** Props with which a scroll view comes to rest on whole pages, and reports when it is dragged and when it rests. */
export const useScrollRest = (
  _: RefObject<ScrollViewInstance | null>,
  { onHold, onRest }: ScrollRest,
): ScrollViewProps => ({
  pagingEnabled: true,
  onScrollBeginDrag: onHold,
  onMomentumScrollEnd: ({ nativeEvent }: Moved) => onRest(nativeEvent.contentOffset),
  // If a drag ends right where the view comes to rest, iOS never calls `onMomentumScrollEnd`.
  onScrollEndDrag({ nativeEvent: { contentOffset, targetContentOffset: target } }: Moved) {
    if (target && target.x === contentOffset.x && target.y === contentOffset.y) onRest(contentOffset);
  },
});
