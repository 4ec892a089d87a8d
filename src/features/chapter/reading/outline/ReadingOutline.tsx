import { eventBus } from '@/common/eventBus';
import { buildChapterSectionsV2 } from '@/model/chapters/divisionOutline';
import { setLectureViewEventProperties } from '@/model/chapters/lectureViewEvent';
import { chapterSectionSpecialTypes } from '@/model/chapters/specialContents';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import type { Reading } from '../createReadingLog';
import { ChapterOutlineNavigationBar } from './ChapterOutlineNavigationBar';
import { SideBarHeader } from './SideBarHeader';

interface ReadingOutlineProps extends Reading {
  onClose(): void;
  onPageSelected(index: number): void;
}

/** The outline of the whole chapter, beside the page that is read. Only Chromebooks show it. */
export const ReadingOutline = ({ chapter, syllabus, pageIndex, onClose, onPageSelected }: ReadingOutlineProps) => (
  <ChapterOutlineNavigationBar
    header={
      <SideBarHeader
        backgroundImage={chapter.thumbnail}
        chapterNumber={syllabus && getSyllabusChapterNumber(syllabus, chapter.id)}
        chapterTitle={chapter.title}
        onClose={onClose}
        syllabusName={syllabus?.title}
        totalPages={chapter.cards.length}
      />
    }
    onItemPress={(index) => {
      eventBus.emit('lecture.view', setLectureViewEventProperties('Barra de navegação com esqueleto do capítulo'));
      onPageSelected(index);
    }}
    sections={buildChapterSectionsV2(chapter, chapterSectionSpecialTypes).sections}
    selectedItemIndex={pageIndex}
  />
);
