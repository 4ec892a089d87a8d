import { memo } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import type { ContentCard } from '@/model/models/ContentCard';
import { PagePreview, type PagePreviewLook } from './PagePreview';
import { CardPlaceholder } from './PreviewCard';
import { PreviewStrip } from './PreviewStrip';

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

/** The pages of a chapter side by side, in small. Opens at the one that helped the most readers. */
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
  return (
    <PreviewStrip
      data={cards}
      keyExtractor={(_, index) => String(index)}
      extraData={look.highlightsByCardId}
      width={width}
      height={totalHeight}
      margin={margin}
      initialScrollIndex={findMostHelpful(cards, look.helpedMeCountByCardId)}
      initialScrollOffset={20}
      renderItem={({ item: card, index, isVisible }) =>
        isVisible ? (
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
        )
      }
    />
  );
});
ChapterLecturePreview.displayName = 'ChapterLecturePreview';

/** The index of the page that helped the most readers. Of several, the one whose id comes first in the alphabet. */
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
