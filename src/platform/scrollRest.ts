import type { RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

export type ScrollRest = {
  /** The reader begins to drag. */
  onHold(): void;
  /** All movement has ended, whoever began it. Android may say it twice. */
  onRest(offset: { x: number; y: number }): void;
  /** The view has another width, and may have moved by itself. Phones never move it so. */
  onResized(): void;
};

type Moved = NativeSyntheticEvent<NativeScrollEvent>;

/** What a scroll view takes to come to rest on whole pages, and to tell when it is held and when it rests. */
export const useScrollRest = (
  _: RefObject<ScrollViewInstance | null>,
  { onHold, onRest }: ScrollRest,
): ScrollViewProps => ({
  pagingEnabled: true,
  onScrollBeginDrag: onHold,
  onMomentumScrollEnd: ({ nativeEvent }: Moved) => onRest(nativeEvent.contentOffset),
  // iOS lets go without momentum when the drag ends right where the view would come to rest.
  onScrollEndDrag({ nativeEvent: { contentOffset, targetContentOffset: target } }: Moved) {
    if (target && target.x === contentOffset.x && target.y === contentOffset.y) onRest(contentOffset);
  },
});
