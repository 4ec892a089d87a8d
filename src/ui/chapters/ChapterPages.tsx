import { type ReactNode, useEffect } from 'react';
import type { Events } from '@/common/eventBus';
import { Carousel } from '@/kit/pager/Carousel';
import type { Chapter } from '@/model/models/Chapter';
import type { ContentCard } from '@/model/models/ContentCard';
import type { Syllabus } from '@/model/records/syllabus';
import { holdChapter } from '@/offline/chapterFiles';
import { HighlightableWrapper, type PageMarks } from '../highlights/HighlightableWrapper';

export interface ChapterPage extends PageMarks {
  card: ContentCard;
  isLastCard: boolean;
}

interface ChapterPagesProps {
  /** With its marks. */
  chapter: Chapter;
  /** Without it marks can only be read. */
  syllabus?: Syllabus;
  /** Of a version that nobody studies yet: nothing can be marked. */
  isPreviewing?: boolean;
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  /** Runs at every drawing: what it draws must remember its last properties. */
  renderPage(page: ChapterPage): ReactNode;
  onHighlightCreated?(): void;
  showNavigationArrows?: boolean;
  /** Below what lies over the top of the pages. */
  navigationArrowsTopMargin?: number;
  /** What "lecture.view" tells of a swipe. */
  swipe?: Events['lecture.view'];
}

/** The pages of a chapter, side by side, as its readers turn them. */
export function ChapterPages({ chapter, syllabus, isPreviewing, renderPage, swipe, ...props }: ChapterPagesProps) {
  const { selectedIndex, onHighlightCreated, ...pager } = props;
  const { id, collectionId, cards } = chapter;
  // Their pictures are read from the device one by one: nobody may make room at their cost.
  useEffect(() => (collectionId ? holdChapter({ id, collectionId }) : undefined), [id, collectionId]);

  const draw = (marks: PageMarks) => (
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
        return card && renderPage({ ...marks, card, isLastCard: index === cards.length - 1 });
      }}
    />
  );
  if (isPreviewing) return draw({});
  const marked = { chapter, syllabus, selectedCardIndex: selectedIndex, onHighlightCreated };
  return <HighlightableWrapper {...marked}>{draw}</HighlightableWrapper>;
}
