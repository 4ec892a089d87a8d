import { sum } from 'es-toolkit';
import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { flattenChildren } from '@/common/utils';

/** How many children fit into the row. If some do not, the row also needs room for an ellipsis. */
export function howManyChildrenFit(available: number, widths: readonly number[], ellipsisWidth: number) {
  if (sum(widths) <= available) return widths.length;
  let count = widths.length - 1;
  while (count > 0 && sum(widths.slice(0, count)) + ellipsisWidth > available) count -= 1;
  return Math.max(count, 0);
}

interface EllipsizableViewProps {
  renderEllipsis: (hiddenCount: number) => ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of as many children as fit. The first drawing only measures them, unseen. */
export function EllipsizableView({ renderEllipsis, style, children }: EllipsizableViewProps) {
  const items = flattenChildren(children);
  const [widths, setWidths] = useState<Readonly<Record<string, number>>>({});
  const measure = (name: string | number) => (event: LayoutChangeEvent) => {
    const { width } = event.nativeEvent.layout;
    setWidths((known) => (known[name] === width ? known : { ...known, [name]: width }));
  };

  const itemWidths = items.flatMap((_, index) => widths[index] ?? []);
  const { container, ellipsis } = widths;
  const isMeasured = container !== undefined && ellipsis !== undefined && itemWidths.length === items.length;
  const fitting = isMeasured ? howManyChildrenFit(container, itemWidths, ellipsis) : items.length;
  const hiddenCount = isMeasured ? items.length - fitting : items.length;
  const unseen = !isMeasured && styles.unseen;
  return (
    <View style={[styles.row, style]} onLayout={measure('container')} testID="ellipsizable-view-container">
      {items.slice(0, fitting).map((item, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a width belongs to a place in the row
          key={index}
          onLayout={measure(index)}
          style={[styles.item, unseen]}
          testID={`ellipsizable-view-child-${index}`}
        >
          {item}
        </View>
      ))}
      {hiddenCount > 0 && (
        <View onLayout={measure('ellipsis')} style={[styles.item, unseen]} testID="ellipsizable-view-ellipsis">
          {renderEllipsis(hiddenCount)}
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', width: '100%' },
  item: { flexShrink: 0 },
  unseen: { opacity: 0 },
});
