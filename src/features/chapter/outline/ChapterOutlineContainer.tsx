import type { ComponentType } from 'react';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import {
  buildChapterSectionsV2,
  type DivisionSection,
  type SpecialContentTypes,
} from '@/model/chapters/divisionOutline';
import type { Chapter } from '@/model/models/Chapter';

export interface ChapterOutlinePresenterProps {
  /** Absent without a chapter. */
  sections?: DivisionSection[];
  onSectionItemPress(index: number, contentId?: string): void;
}

interface ChapterOutlineContainerProps {
  chapter?: Chapter | null;
  /** Pass the same object each time, or the sections are built anew at each drawing. */
  chapterSpecialContentTypes: SpecialContentTypes;
  syllabusId?: string;
  isPreviewing?: boolean;
  Presenter: ComponentType<ChapterOutlinePresenterProps>;
}

/** A chapter's sections with their pages, each of which opens the reading screen. */
export function ChapterOutlineContainer({
  chapter,
  chapterSpecialContentTypes,
  syllabusId,
  isPreviewing = false,
  Presenter,
}: ChapterOutlineContainerProps) {
  const navigator = useNavigator();
  const openPage = (index: number, contentId?: string) => {
    if (!chapter) return;
    navigator.present({
      screen: 'ChapterLecture',
      props: {
        syllabusId,
        chapterId: chapter.id,
        versionId: chapter.versionId,
        selectedCardIndex: index < chapter.cards.length ? index : 0,
        isPreviewing,
        contentId,
      },
    });
  };
  return (
    <Presenter
      sections={chapter ? buildChapterSectionsV2(chapter, chapterSpecialContentTypes, true).sections : undefined}
      onSectionItemPress={openPage}
    />
  );
}
