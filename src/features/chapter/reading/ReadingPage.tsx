import { memo } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { LectureCard, type LectureCardProps } from '@/ui/pages/LectureCard';

const { NEW_CHAPTER_CONTENT_MAX_WIDTH, NEW_CHAPTER_CONTENT_MIN_WIDTH } = layoutConstants;

/** Drawn again only for what is new on it: the carousel asks for its pages at every turn. */
export const ReadingPage = memo(function ReadingPage(props: Omit<LectureCardProps, 'maxWidthContainer'>) {
  const width = props.showSideNotes ? NEW_CHAPTER_CONTENT_MIN_WIDTH : NEW_CHAPTER_CONTENT_MAX_WIDTH;
  return <LectureCard {...props} maxWidthContainer={width} />;
});
