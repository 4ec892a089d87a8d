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
  /** Gets places in `rows`. Absent where nothing can be moved. */
  onMove?(from: number, to: number): void;
}

const getKey = ({ key }: PlanRow) => key;
const anyPart = { itemVisiblePercentThreshold: 0 };

/** The chapters under their periods. People who may plan move a chapter by a long press and a drag. */
export function ChapterList({ rows, renderCard, onMove }: ChapterListProps) {
  const [topKey, setTopKey] = useState<string>();
  const [drops, setDrops] = useState(0);
  // A new array at each drop, even if no chapter has moved: else the list keeps the card picked up for 1.5 s.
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
          // In browsers `onPressOut` also comes as a drag begins. Called at once, `onDragEnd` would end that drag.
          onPressOut={() => setTimeout(onDragEnd)}
          style={[styles.card, isActive && styles.pickedUp]}
        >
          {renderCard(item)}
        </Pressable>
      ),
    [canMove, renderCard],
  );
  /** Whether the system has ended the touch, as when the phone rings. Then the card goes back to its old place. */
  const isBrokenOff = useRef(false);
  const drop = async (from: number, to: number) => {
    // The list calls this for a broken touch, too, but before `onTouchCancel`: the drop waits until that has run.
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
      {/* In place of the list's own sticky headers: a dragged card passes those too early, and lands one too far. */}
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
