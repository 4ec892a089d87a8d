/*
 * Draws each entry of `data` as a row in a centred column, inside a scroll view that takes the
 * remaining props. The caller's `renderItem` fills the row, while this component decides on its
 * height, its lines and whether it can be pressed. The row's background spans the full width,
 * because only the content inside `CenteredGrid` is bounded.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ScrollViewWithSVP, type ScrollViewWithSVPProps } from '../headers/ScrollViewWithSVP';
import { CenteredGrid } from '../layout/CenteredGrid';

type DividerListViewProps<Item> = Omit<ScrollViewWithSVPProps, 'children'> & {
  /** A row without an item draws nothing, but counts in the `index` of those after it. */
  data?: readonly { item?: Item | null; onPress?: () => void; key: string }[];
  /** Shown above the rows, and scrolls with them. */
  headers?: ReactNode;
  renderItem: (item: Item, index: number) => ReactNode;
  /**
   * True makes the content of each row 80 high; false lets the content decide.
   */
  fixedHeight?: boolean;
  withBottomAndTopBorder?: boolean;
  itemContainerStyle?: StyleProp<ViewStyle>;
};

/** Rows to tap, with lines between them. */
export function DividerListView<Item>({
  data,
  headers,
  renderItem,
  fixedHeight = true,
  withBottomAndTopBorder = true,
  itemContainerStyle,
  ...scrollView
}: DividerListViewProps<Item>) {
  // With neither rows nor headers there is no scroll view at all, so the scroll props have no
  // effect. Headers alone are enough to keep it.
  if (!data?.length && !headers) return <View />;
  return (
    <ScrollViewWithSVP {...scrollView}>
      {headers}
      {data?.map(({ item, onPress, key }, index) => {
        // The empty view keeps the entry's key and place. The test is for any falsy item, so 0 or
        // an empty string counts as missing too.
        if (!item) return <View key={key} />;
        // Each row draws the line below itself, and only the first can draw one above, so no line
        // is doubled. Three rows have four lines with `withBottomAndTopBorder` and two without it.
        const isLast = index === data.length - 1;
        return (
          <CenteredGrid
            key={key}
            onPress={onPress}
            style={[
              styles.row,
              index === 0 && withBottomAndTopBorder && styles.topBorder,
              (!isLast || withBottomAndTopBorder) && styles.bottomBorder,
              itemContainerStyle,
            ]}
          >
            <View style={[styles.content, fixedHeight && styles.fixedHeight]}>{renderItem(item, index)}</View>
          </CenteredGrid>
        );
      })}
    </ScrollViewWithSVP>
  );
}

const styles = styleSheet.create({
  row: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.NEUTRAL_LIGHT },
  topBorder: { borderTopWidth: 1 },
  bottomBorder: { borderBottomWidth: 1 },
  content: { flexDirection: 'row', justifyContent: 'space-between' },
  fixedHeight: { height: 80 },
});
