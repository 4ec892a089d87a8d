import { sumBy } from 'es-toolkit';
import { type ReactNode, useState } from 'react';
import { Animated, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface HtmlTableProps {
  /** The content of each cell, row by row, already drawn. */
  rows: ReactNode[][];
  /** The width that each column needs for its longest word, with the system's letters at their normal size. */
  leastWidths: number[];
}

const gap = 8;

/** No column is narrower than its longest word. Where the page has no room for that, the table scrolls sideways. */
export function HtmlTable({ rows, leastWidths }: HtmlTableProps) {
  const { fontScale } = useWindowDimensions();
  const [room, setRoom] = useState(0);
  const [x] = useState(() => new Animated.Value(0));
  const widths = leastWidths.map((width) => width * fontScale);
  const minWidth = sumBy(widths, (width) => width + gap) - gap;
  const isWider = room > 0 && minWidth > room;
  const share = room / minWidth;
  return (
    <View onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}>
      {isWider && (
        // Always seen, unlike the system's scroll bar. Stands above the table: a high table may end below the screen.
        <View style={styles.track}>
          <Animated.View
            style={[styles.bar, { transform: [{ translateX: Animated.multiply(x, share) }], width: room * share }]}
          />
        </View>
      )}
      <Animated.ScrollView
        horizontal
        // Without this, a swipe on Android would turn the page instead of scrolling the table.
        nestedScrollEnabled
        scrollEnabled={isWider}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { x } } }], { useNativeDriver: true })}
        scrollEventThrottle={16}
        showsHorizontalScrollIndicator={false}
        style={endsHere}
        contentContainerStyle={[styles.table, { minWidth }]}
      >
        {rows.map((cells, row) => (
          <View key={String(row)} style={styles.row}>
            {cells.map((cell, column) => (
              <View key={String(column)} style={[styles.cell, { minWidth: widths[column] }]}>
                {cell}
              </View>
            ))}
          </View>
        ))}
      </Animated.ScrollView>
    </View>
  );
}

/** Only browsers know this style. It keeps a swipe past the end of the table from turning the page. */
const endsHere: object = { overscrollBehaviorX: 'contain' };

const styles = styleSheet.create({
  table: { flexDirection: 'column', width: '100%' },
  row: { flexDirection: 'row', gap },
  cell: { flex: 1 },
  track: { backgroundColor: colors.NEUTRAL_LIGHT, borderRadius: 2, height: 4, marginBottom: 8, overflow: 'hidden' },
  bar: { backgroundColor: colors.NEUTRAL_DARK, borderRadius: 2, height: 4 },
});
