import { View } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '../contexts/OrientationContext';
import { ButtonScrollableHorizontalFlatList } from '../lists/ButtonScrollableHorizontalFlatList';
import { ViewabilityAwareFlatList, type ViewabilityAwareFlatListProps } from '../lists/ViewabilityAwareFlatList';
import { PreviewCard } from './PreviewCard';

type ListProps<Item> = Pick<
  ViewabilityAwareFlatListProps<Item>,
  'extraData' | 'initialScrollIndex' | 'initialScrollOffset' | 'keyExtractor' | 'renderItem'
>;

interface PreviewStripProps<Item> extends ListProps<Item> {
  data: readonly Item[];
  /** Of each miniature. */
  width?: number;
  height?: number;
  /** Half of the gap between two of them. */
  margin?: number;
}

const { MARGIN, TOTAL_HEIGHT, WIDTH } = layoutConstants.PREVIEW_CARD;

/** Miniatures side by side, each in its frame. The strip begins and ends with a margin of its own. */
export function PreviewStrip<Item>({
  data,
  renderItem,
  width = WIDTH,
  height = TOTAL_HEIGHT,
  margin = MARGIN,
  ...list
}: PreviewStripProps<Item>) {
  const List = useIsBigScreen() ? ButtonScrollableHorizontalFlatList : ViewabilityAwareFlatList;
  const isLast = (index: number) => index === data.length - 1;
  const widthOf = (index: number) => PreviewCard.totalWidth(isLast(index), margin, width);
  return (
    <List
      {...list}
      horizontal
      showsHorizontalScrollIndicator={false}
      data={data}
      lookahead={1}
      getItemLayout={(_, index) => ({
        index,
        length: widthOf(index),
        offset: index * (width + 2 * margin) - 2 * margin,
      })}
      renderItem={(row) => {
        const last = isLast(row.index);
        return (
          <View
            style={[styles.slot, { width: widthOf(row.index) }, row.index === 0 && styles.first, last && styles.last]}
          >
            <PreviewCard height={height} width={width} margin={margin} last={last}>
              {renderItem(row)}
            </PreviewCard>
          </View>
        );
      }}
    />
  );
}

const styles = styleSheet.create({
  slot: { paddingVertical: 2 },
  first: { marginLeft: 16 },
  last: { marginRight: 16 },
});
