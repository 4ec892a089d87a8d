import { memo } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import type { ContentBox } from '@/model/models/ContentBox';
import { LectureCard, type LectureCardProps } from '@/ui/pages/LectureCard';

interface ReadingPageProps extends Omit<LectureCardProps, 'maxWidthContainer' | 'initiallyScrolledToElement'> {
  /** The id of a box, cell or exercise: the page opens at its box. */
  contentId?: string;
}

const { NEW_CHAPTER_CONTENT_MAX_WIDTH, NEW_CHAPTER_CONTENT_MIN_WIDTH } = layoutConstants;

/** The carousel draws its pages each time that somebody turns one: `memo` skips those on which nothing is new. */
export const ReadingPage = memo(function ReadingPage({ contentId, ...page }: ReadingPageProps) {
  const firstBox = contentId ? page.card.boxes.find((box) => holds(box, contentId)) : null;
  return (
    <LectureCard
      {...page}
      initiallyScrolledToElement={firstBox}
      maxWidthContainer={page.showSideNotes ? NEW_CHAPTER_CONTENT_MIN_WIDTH : NEW_CHAPTER_CONTENT_MAX_WIDTH}
    />
  );
});

const holds = ({ id, cells }: ContentBox, contentId: string) =>
  id === contentId ||
  cells.some((cell) => cell.id === contentId || ('exercise' in cell && cell.exercise?.id === contentId));
