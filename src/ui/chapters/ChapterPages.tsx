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
  /** The chapter with its highlights. */
  chapter: Chapter;
  /** Without a syllabus, no new highlights can be made. */
  syllabus?: Syllabus;
  /** The chapter is a version that nobody studies yet: nothing can be highlighted. */
  isPreviewing?: boolean;
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  /** Called at every drawing: each page has to be a `memo`, or all are drawn again. */
  renderPage(page: ChapterPage): ReactNode;
  onHighlightCreated?(): void;
  showNavigationArrows?: boolean;
  /** In points. Moves the arrows down where something else covers the top of the pages. */
  navigationArrowsTopMargin?: number;
  /** The data of the event "lecture.view", which each swipe sends. Left out, nothing is sent. */
  swipe?: Events['lecture.view'];
}

/** The pages of a chapter, side by side, as its readers turn them. */
export function ChapterPages({ chapter, syllabus, isPreviewing, renderPage, swipe, ...props }: ChapterPagesProps) {
  const { selectedIndex, onHighlightCreated, ...pager } = props;
  const { id, collectionId, cards } = chapter;
  // The pictures of the pages are read from the device one by one: meanwhile the chapter must not be deleted.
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
