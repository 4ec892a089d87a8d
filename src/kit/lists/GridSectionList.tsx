/*
 * Draws sections in a single scroll view, each with a header and its items dealt out over columns.
 * `GridSectionList` lays out the sections and the elements around them, and hands the grid
 * settings to `Items`, which fills the columns. Separators, header, footer and empty state are
 * ready elements, not components, so the same separator element is placed many times.
 */
import { range } from 'es-toolkit';
import { Fragment, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ScrollViewWithSVP, type ScrollViewWithSVPProps } from '../headers/ScrollViewWithSVP';
import { getListRefreshProps } from './getListRefreshProps';

interface Grid<Item> {
  renderItem(info: { item: Item }): ReactNode;
  /**
   * With 3 columns, seven items stand as 1, 4, 7 in the first, 2, 5 in the second and 3, 6 in the
   * third.
   */
  numColumns: number;
  /** In points. */
  marginBetweenColumns: number;
  /**
   * Stands between two items of the same column, never above the first or below the last.
   */
  ItemSeparatorComponent?: ReactNode;
}

interface GridSection {
  /**
   * Also the React key of the section, so no two sections may share a title.
   */
  title: string;
  data: readonly { id: string }[];
}

/**
 * The item type is taken from the section's `data`, so `renderItem` gets the caller's full type
 * and not just an `id`.
 */
interface GridSectionListProps<Section extends GridSection>
  extends Grid<Section['data'][number]>,
    ScrollViewWithSVPProps {
  sections: readonly Section[];
  renderSectionHeader(info: { section: Section }): ReactNode;
  /**
   * Drawn twice in each section: between header and items, and again after the items. A section
   * without items has both too.
   */
  SectionSeparatorComponent?: ReactNode;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  /** Stands in place of the sections when there are none. */
  ListEmptyComponent?: ReactNode;
  /** Null: the list takes no pull to refresh. */
  onRefresh?: (() => void) | null;
  refreshing?: boolean;
  /**
   * Replaces the default style instead of adding to it: a caller who sets this must bring the
   * width limit and `flexGrow` for the header and footer along.
   */
  childrenContainerStyle?: StyleProp<ViewStyle>;
}

/** Sections whose items stand in columns. It draws them all at once: for lists of a few dozen. */
export function GridSectionList<Section extends GridSection>({
  sections,
  renderSectionHeader,
  renderItem,
  numColumns,
  marginBetweenColumns,
  ItemSeparatorComponent,
  SectionSeparatorComponent,
  ListHeaderComponent,
  ListFooterComponent,
  ListEmptyComponent,
  onRefresh,
  refreshing,
  childrenContainerStyle = styles.list,
  scrollableViewProps,
  ...scrollView
}: GridSectionListProps<Section>) {
  // Gathered here because each section passes the same settings on to `Items`.
  const grid = { renderItem, numColumns, marginBetweenColumns, ItemSeparatorComponent };
  const { progressViewOffset } = scrollableViewProps ?? {};
  // The scroll indicator is set before the spread, so a caller can turn it on again. The refresh
  // props come after it and win over the caller's.
  return (
    <ScrollViewWithSVP
      showsVerticalScrollIndicator={false}
      {...scrollView}
      {...getListRefreshProps({ onRefresh, refreshing, progressViewOffset })}
      scrollableViewProps={scrollableViewProps}
    >
      <View style={childrenContainerStyle}>
        {ListHeaderComponent}
        {sections.length === 0 && ListEmptyComponent}
        {sections.map((section) => (
          <Fragment key={section.title}>
            {renderSectionHeader({ section })}
            {SectionSeparatorComponent}
            <Items {...grid} items={section.data} />
            {SectionSeparatorComponent}
          </Fragment>
        ))}
        {ListFooterComponent}
      </View>
    </ScrollViewWithSVP>
  );
}

/** Items go to the columns in turn, so that the first row holds the first ones. Each column has its own height. */
const Items = <Item extends { id: string }>({
  items,
  renderItem,
  numColumns,
  marginBetweenColumns,
  ItemSeparatorComponent,
}: Grid<Item> & { items: readonly Item[] }) => (
  <View style={styles.items}>
    {range(numColumns).map((column) => (
      <View key={column} style={[styles.column, column > 0 && { marginLeft: marginBetweenColumns }]}>
        {items
          .filter((_, index) => index % numColumns === column)
          .map((item, row) => (
            <Fragment key={item.id}>
              {row > 0 && ItemSeparatorComponent}
              {renderItem({ item })}
            </Fragment>
          ))}
      </View>
    ))}
  </View>
);

/**
 * Shared by the list and the items, so the columns stay centred and bounded even when
 * `childrenContainerStyle` replaces the style around them.
 */
const bounded = { alignSelf: 'center', maxWidth: layoutConstants.LANDSCAPE_DEFAULT_MAX_WIDTH, width: '100%' } as const;
/**
 * Columns share what the margins leave. Only those after the first have a margin: three columns in
 * 332 points with margins of 16 are (332 - 32) / 3 = 100 wide each.
 */
const styles = styleSheet.create({
  list: { ...bounded, flexGrow: 1 },
  items: { ...bounded, backgroundColor: colors.NEUTRAL_XXLIGHT, flexDirection: 'row' },
  column: { flex: 1 },
});
