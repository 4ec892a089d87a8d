/*
 * Lays an arrow over each side of a horizontal list; a press scrolls by as many whole items as fit
 * in view. The scroll offset and the measured width are state, so scrolling or a new layout works
 * out the targets of both arrows afresh. The item width comes from the caller's `getItemLayout`:
 * without it the list shows no arrows. A press moves only the list, and the offset follows through
 * `onScroll`.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import {
  type ScrollableList,
  ViewabilityAwareFlatList,
  type ViewabilityAwareFlatListProps,
} from './ViewabilityAwareFlatList';

/**
 * The component sets the three omitted props itself: it needs the ref to scroll and `onScroll` to
 * know the offset.
 */
type ButtonScrollableProps<Item> = Omit<ViewabilityAwareFlatListProps<Item>, 'ref' | 'horizontal' | 'onScroll'> & {
  /** Called just before an arrow scrolls the list. */
  onButtonScrollBegin?: (scroll: { fromIndex: number; toIndex: number }) => void;
};

/** The indexes to which the arrows scroll from an offset. All items of the list are as wide as the first. */
export function getPages(o: { offset: number; rowWidth: number; viewWidth: number; rowCount: number }) {
  // A view of 350 with items of 100 gives a step of 3. An unknown width gives 0, without a
  // division by zero.
  const step = o.rowWidth > 0 ? Math.floor(o.viewWidth / o.rowWidth) : 0;
  // Null means no arrows: the view is not measured yet, is narrower than one item, or has room for
  // all items.
  if (!step || o.rowCount <= step) return null;
  const current = Math.round(o.offset / o.rowWidth);
  // The last target still fills the view. With 10 items of 100, a step of 3 and an offset of 620,
  // `current` is 6, `next` is min(9, 7) = 7 and `previous` is 3.
  return { current, next: Math.min(current + step, o.rowCount - step), previous: Math.max(current - step, 0) };
}

/** A carousel for big screens, paged by arrows. */
export function ButtonScrollableHorizontalFlatList<Item>({
  onButtonScrollBegin,
  ...list
}: ButtonScrollableProps<Item>) {
  const scroller = useRef<ScrollableList>(null);
  const [offset, setOffset] = useState(0);
  const [viewWidth, setViewWidth] = useState(0);
  // `getItemLayout` is asked about index 0 even when the list has no data, so it must be able to
  // answer then.
  const pages = getPages({
    offset,
    rowWidth: list.getItemLayout?.(list.data, 0).length ?? 0,
    viewWidth,
    rowCount: list.data?.length ?? 0,
  });

  // At either end `toIndex` can equal `fromIndex`. The arrow stays, and a press still calls
  // `onButtonScrollBegin`.
  const arrows = pages && [
    { side: 'left' as const, fromIndex: pages.current, toIndex: pages.previous },
    { side: 'right' as const, fromIndex: pages.current, toIndex: pages.next },
  ];
  return (
    <View style={styles.container} onLayout={({ nativeEvent }) => setViewWidth(nativeEvent.layout.width)}>
      <ViewabilityAwareFlatList
        {...list}
        ref={scroller}
        horizontal
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setOffset(nativeEvent.contentOffset.x)}
      />
      {arrows?.map(({ side, fromIndex, toIndex }) => (
        <View key={side} style={[styles.arrow, styles[side]]}>
          <NativeTouchable
            accessibilityLabel={side === 'left' ? 'Anteriores' : 'Próximos'}
            testID={`flatlist-scroll-${side}-btn`}
            onPress={() => {
              onButtonScrollBegin?.({ fromIndex, toIndex });
              scroller.current?.scrollToIndex({ index: toIndex });
            }}
          >
            <View style={styles.halfDisc}>
              <MaterialIcons name={`chevron-${side}`} size={48} color={colors.NEUTRAL_LIGHTEST} />
            </View>
          </NativeTouchable>
        </View>
      ))}
    </View>
  );
}

/**
 * The disc is 60 wide and 120 high with corners of 60 on one side, which makes a half circle once
 * `overflow` clips it. These three sizes belong together.
 */
const styles = styleSheet.create({
  container: { justifyContent: 'center' },
  arrow: { backgroundColor: colors.NEUTRAL_DARKEST, opacity: 0.6, overflow: 'hidden', position: 'absolute' },
  left: { borderBottomRightRadius: 60, borderTopRightRadius: 60, left: 0 },
  right: { borderBottomLeftRadius: 60, borderTopLeftRadius: 60, right: 0 },
  halfDisc: { alignItems: 'center', height: 120, justifyContent: 'center', width: 60 },
});
