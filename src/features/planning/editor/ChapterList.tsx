import { type ReactElement, useCallback, useMemo, useRef, useState } from 'react';
import { type ListViewToken, Pressable, Vibration, View } from 'react-native';
import DragList, { type DragListRenderItemInfo } from 'react-native-draglist';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_CollapsibleHeader as PeriodHeader } from '@/ui/chapters/DEPRECATED_CollapsibleHeader';
import type { CardRow, PeriodRow, PlanRow } from './planRows';

interface ChapterListProps {
  rows: PlanRow[];
  renderCard(row: CardRow): ReactElement;
  /** Places in `rows`. Without it nothing can be moved. */
  onMove?(from: number, to: number): void;
}

const getKey = ({ key }: PlanRow) => key;
const anyPart = { itemVisiblePercentThreshold: 0 };

/** The chapters under their periods. Who may plan picks one up with a long press and drops it elsewhere. */
export function ChapterList({ rows, renderCard, onMove }: ChapterListProps) {
  const [topKey, setTopKey] = useState<string>();
  const [drops, setDrops] = useState(0);
  // The list puts a card down only when it is given new data, also where nothing has changed.
  // biome-ignore lint/correctness/useExhaustiveDependencies: one array for each drop
  const data = useMemo(() => [...rows], [rows, drops]);
  const canMove = onMove !== undefined;

  const renderRow = useCallback(
    ({ item, isActive, onDragStart, onDragEnd }: DragListRenderItemInfo<PlanRow>) =>
      item.kind === 'period' ? (
        <Period subtitle={item.subtitle} title={item.title} />
      ) : (
        <Pressable
          accessible={false}
          focusable={false}
          onLongPress={() => {
            if (!canMove) return;
            Vibration.vibrate(100);
            onDragStart();
          }}
          // In a browser the finger is let go as the list takes the drag over, and not yet told so.
          onPressOut={() => setTimeout(onDragEnd)}
          style={[styles.card, isActive && styles.pickedUp]}
        >
          {renderCard(item)}
        </Pressable>
      ),
    [canMove, renderCard],
  );
  /** The system has taken the touch away, as for a call. */
  const isBrokenOff = useRef(false);
  const drop = async (from: number, to: number) => {
    // The list takes that for a drop too, and tells it before the touch itself does.
    await Promise.resolve();
    setDrops((count) => count + 1);
    if (!isBrokenOff.current) onMove?.(from, to);
  };
  const [onViewableItemsChanged] = useState(() => ({ viewableItems }: { viewableItems: ListViewToken[] }) => {
    const [top] = viewableItems;
    if (top) setTopKey(top.key);
  });
  const top = rows.findIndex(({ key }) => key === topKey);
  const period = rows.slice(0, Math.max(top, 0) + 1).findLast((row) => row.kind === 'period');
  return (
    <View
      onTouchCancel={() => {
        isBrokenOff.current = true;
      }}
      onTouchStart={() => {
        isBrokenOff.current = false;
      }}
      style={styles.list}
    >
      <DragList
        bounces={false}
        containerStyle={styles.list}
        data={data}
        initialNumToRender={3}
        keyExtractor={getKey}
        onReordered={drop}
        onViewableItemsChanged={onViewableItemsChanged}
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
        testID="plan-rows"
        viewabilityConfig={anyPart}
      />
      {/* Headers that stick by themselves count as places, and a card would land one too far. */}
      {period && (
        <View aria-hidden importantForAccessibility="no-hide-descendants" pointerEvents="none" style={styles.above}>
          <Period subtitle={period.subtitle} title={period.title} />
        </View>
      )}
    </View>
  );
}

const Period = ({ title, subtitle }: Pick<PeriodRow, 'title' | 'subtitle'>) => (
  <PeriodHeader collapseStatus="uncollapsible" subtitle={subtitle} title={title} />
);

const styles = styleSheet.create({
  list: { flex: 1 },
  above: { left: 0, position: 'absolute', right: 0, top: 0 },
  card: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 1 },
  pickedUp: { opacity: 0.6 },
});
