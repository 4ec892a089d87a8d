/*
 * Lays out miniatures in a horizontal list, with scroll buttons on big screens. The caller's
 * `renderItem` draws only the content, and `CardCanvas` puts the frame around it. Width, height
 * and margin go both to the frames and to the computed layout, so the two have to change together.
 */
import { layoutConstants } from '@/common/styles/layoutConstants';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ButtonScrollableHorizontalFlatList } from '@/kit/lists/ButtonScrollableHorizontalFlatList';
import { ViewabilityAwareFlatList, type ViewabilityAwareFlatListProps } from '@/kit/lists/ViewabilityAwareFlatList';
import { CardCanvas } from './CardCanvas';
import { PreviewCard } from './PreviewCard';

/**
 * What the caller may set on the list. All but `renderItem` is passed on as it is.
 */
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
  // These are two component types, so crossing the size limit mounts a new list, which starts
  // again from its initial scroll props.
  const List = useIsBigScreen() ? ButtonScrollableHorizontalFlatList : ViewabilityAwareFlatList;
  // The last item has no gap after it: at width 200 and margin 8, the others take 216 and the last
  // 200.
  const isLast = (index: number) => index === data.length - 1;
  return (
    <List
      {...list}
      horizontal
      showsHorizontalScrollIndicator={false}
      data={data}
      lookahead={1}
      getItemLayout={(_, index) => ({
        index,
        length: PreviewCard.totalWidth(isLast(index), margin, width),
        offset: index * (width + 2 * margin) - 2 * margin,
      })}
      renderItem={(row) => (
        <CardCanvas height={height} isFirst={row.index === 0} isLast={isLast(row.index)} margin={margin} width={width}>
          {renderItem(row)}
        </CardCanvas>
      )}
    />
  );
}
