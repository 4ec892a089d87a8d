import { memo } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import type { ContentCard } from '@/model/models/ContentCard';
import { useIsBigScreen } from '../contexts/OrientationContext';
import { ButtonScrollableHorizontalFlatList } from '../lists/ButtonScrollableHorizontalFlatList';
import { ViewabilityAwareFlatList } from '../lists/ViewabilityAwareFlatList';
import { CardCanvas } from './CardCanvas';
import { PagePreview, type PagePreviewLook } from './PagePreview';
import { CardPlaceholder, PreviewCard } from './PreviewCard';

interface ChapterLecturePreviewProps extends PagePreviewLook {
  /** In the order of the chapter. */
  cards: readonly ContentCard[];
  onCardPress(card: ContentCard): void;
  previewCardWidth?: number;
  previewCardHeight?: number;
  previewCardExtraInfoHeight?: number;
  previewCardTotalHeight?: number;
  previewCardMargin?: number;
}

const { EXTRAINFO_HEIGHT, HEIGHT, MARGIN, TOTAL_HEIGHT, WIDTH } = layoutConstants.PREVIEW_CARD;

/** The pages of a chapter side by side, in small. Opens at the one that helped most readers. */
export const ChapterLecturePreview = memo(function ChapterLecturePreview({
  cards,
  onCardPress,
  previewCardWidth: width = WIDTH,
  previewCardHeight: height = HEIGHT,
  previewCardExtraInfoHeight: extraHeight = EXTRAINFO_HEIGHT,
  previewCardTotalHeight: totalHeight = TOTAL_HEIGHT,
  previewCardMargin: margin = MARGIN,
  ...look
}: ChapterLecturePreviewProps) {
  const List = useIsBigScreen() ? ButtonScrollableHorizontalFlatList : ViewabilityAwareFlatList;
  const widthOf = (index: number) => PreviewCard.totalWidth(index === cards.length - 1, margin, width);
  return (
    <List
      horizontal
      showsHorizontalScrollIndicator={false}
      data={cards}
      keyExtractor={(_, index) => String(index)}
      lookahead={1}
      extraData={look.highlightsByCardId}
      initialScrollIndex={findMostHelpful(cards, look.helpedMeCountByCardId)}
      initialScrollOffset={20}
      getItemLayout={(_, index) => ({
        index,
        length: widthOf(index),
        offset: index * (width + 2 * margin) - 2 * margin,
      })}
      renderItem={({ item: card, index, isVisible }) => (
        <CardCanvas
          height={totalHeight}
          isFirst={index === 0}
          isLast={index === cards.length - 1}
          margin={margin}
          width={width}
        >
          {isVisible ? (
            <PagePreview
              {...look}
              card={card}
              index={index}
              height={height}
              extraHeight={extraHeight}
              onPress={onCardPress}
            />
          ) : (
            <CardPlaceholder height={height} extraHeight={extraHeight} />
          )}
        </CardCanvas>
      )}
    />
  );
});
ChapterLecturePreview.displayName = 'ChapterLecturePreview';

/** Of pages with the same count, the one whose id comes first. */
export function findMostHelpful(cards: readonly ContentCard[], counts: Readonly<Record<string, number>> = {}) {
  const most = Math.max(0, ...Object.values(counts));
  const [bestId] = Object.keys(counts)
    .filter((id) => most > 0 && counts[id] === most)
    .sort();
  return Math.max(
    0,
    cards.findIndex(({ id }) => id === bestId),
  );
}
