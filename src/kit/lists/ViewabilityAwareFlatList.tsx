import { memo, type ReactElement, type Ref, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { FlatList, type FlatListProps, type ListViewToken } from 'react-native';
import { useLatest } from '../useLatest';
import { type ScrollToRow, useScrollToRow } from './useScrollToRow';

type RowInfo<Item> = { item: Item; index: number; isVisible: boolean };
type Changed = { viewableItems: ListViewToken[]; changed: ListViewToken[] };
export type ScrollableList = { scrollToIndex(to: ScrollToRow): void };

export type ViewabilityAwareFlatListProps<Item> = Omit<
  FlatListProps<Item>,
  'renderItem' | 'onViewableItemsChanged' | 'ref'
> & {
  ref?: Ref<ScrollableList>;
  renderItem: (row: RowInfo<Item>) => ReactElement | null;
  /** How many rows beyond the visible ones still count as visible, on each side. */
  lookahead?: number;
  initialScrollIndex?: number;
  initialScrollOffset?: number;
  /** For calls of `scrollToIndex` that give none. */
  viewOffset?: number;
  onViewableItemsChanged?: (change: Changed) => void;
};

/** Tells each row whether it is near the visible ones, so that all others can draw less. */
export function ViewabilityAwareFlatList<Item>({
  ref,
  renderItem,
  lookahead = 0,
  initialScrollIndex,
  initialScrollOffset = 0,
  viewOffset = 0,
  onViewableItemsChanged,
  extraData,
  ...list
}: ViewabilityAwareFlatListProps<Item>) {
  const inner = useRef<FlatList<Item>>(null);
  const [range, setRange] = useState({ minViewableIndex: 0, maxViewableIndex: 0 });
  const redraw = useMemo(() => ({ extraData, ...range }), [extraData, range]);

  const report = useLatest(onViewableItemsChanged);
  // Always the same handler: React Native refuses another one later on.
  const [handleChange] = useState(() => (change: Changed) => {
    const indexes = change.viewableItems.flatMap(({ index }) => index ?? []);
    const [first] = indexes;
    if (first !== undefined) setRange({ minViewableIndex: first, maxViewableIndex: first + indexes.length - 1 });
    report.current?.(change);
  });

  const { scrollTo, onScrollToIndexFailed } = useScrollToRow(
    inner,
    list.data?.length ?? 0,
    initialScrollIndex ? { index: initialScrollIndex, viewOffset: initialScrollOffset, animated: false } : null,
  );
  useImperativeHandle(ref, () => ({ scrollToIndex: (to) => scrollTo({ viewOffset, ...to }) }));

  return (
    <FlatList
      {...list}
      ref={inner}
      extraData={redraw}
      onScrollToIndexFailed={onScrollToIndexFailed}
      onViewableItemsChanged={handleChange}
      renderItem={({ item, index }) => (
        <Row
          item={item}
          index={index}
          isVisible={index >= range.minViewableIndex - lookahead && index <= range.maxViewableIndex + lookahead}
          renderItem={renderItem}
          extraData={extraData}
        />
      )}
    />
  );
}

type RowProps<Item> = RowInfo<Item> & Pick<ViewabilityAwareFlatListProps<Item>, 'renderItem' | 'extraData'>;

/** Drawn again only when the row itself has changed: the range of visible rows moves with every swipe. */
const Row = memo(function Row<Item>({ renderItem, item, index, isVisible }: RowProps<Item>) {
  return renderItem({ item, index, isVisible });
}) as <Item>(props: RowProps<Item>) => ReactElement | null;
