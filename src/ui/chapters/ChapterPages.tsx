import { type ReactNode, useEffect } from 'react';
import type { Events } from '@/common/eventBus';
import type { Chapter } from '@/model/models/Chapter';
import type { ContentCard } from '@/model/models/ContentCard';
import { holdChapter } from '@/offline/chapterFiles';
import { Carousel } from '../pager/Carousel';

export interface ChapterPage {
  card: ContentCard;
  isCurrentCard: boolean;
  isLastCard: boolean;
}

interface ChapterPagesProps {
  chapter: Chapter;
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  /** Runs at every drawing: what it draws must remember its last properties. */
  renderPage(page: ChapterPage): ReactNode;
  showNavigationArrows?: boolean;
  /** What "lecture.view" tells of a swipe. */
  swipe?: Events['lecture.view'];
}

/** The pages of a chapter, side by side, as its readers turn them. */
export function ChapterPages({ chapter, selectedIndex, renderPage, swipe, ...pager }: ChapterPagesProps) {
  const { id, collectionId, cards } = chapter;
  // Their pictures are read from the device one by one: nobody may make room at their cost.
  useEffect(() => (collectionId ? holdChapter({ id, collectionId }) : undefined), [id, collectionId]);

  return (
    <Carousel
      {...pager}
      count={cards.length}
      selectedIndex={selectedIndex}
      borderBetweenCards={0}
      howMuchToShowOfNeighboringCards={0}
      swipeEventType={swipe && 'lecture.view'}
      swipeEventProperties={swipe}
      renderCard={(index) => {
        const card = cards[index];
        return (
          card && renderPage({ card, isCurrentCard: index === selectedIndex, isLastCard: index === cards.length - 1 })
        );
      }}
    />
  );
}
