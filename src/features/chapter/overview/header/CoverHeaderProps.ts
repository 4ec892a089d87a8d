import type { ReactNode } from 'react';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterDescription } from '@/model/records/chapter';

/** What can be done with a chapter on its cover. An absent action is not offered. */
interface CoverActions {
  onClose(): void;
  onChapterRefreshButtonPress?(): void;
  onChapterRatingPress?(): void;
  onPinChapter?(): void;
  onUnPinChapter?(): void;
  onPrintChapterButtonPress?(): void;
}

/** What the headers of a cover tell. */
export interface CoverHeaderProps extends CoverActions {
  chapter: Chapter;
  chapterDescription?: Pick<ChapterDescription, 'pinned' | 'thumbnail'>;
  /** Its place in the plan. 0: it has none. */
  chapterNumber?: number;
  syllabusTitle?: string;
  isChapterRated?: boolean;
  canViewBnccSkills: boolean;
  /** Whether the reader has pressed the button for the list of skills, and the list is still loading. */
  areSkillsAwaited?: boolean;
  /** How far the classes are with the chapter. */
  chapterProgress?: ReactNode;
  openTopics(): void;
  openBnccSkills(): void;
}
