import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { Spinner } from '@/kit/feedback/Spinner';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useIsStudent } from '@/store/hooks';
import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { ChapterHighlightsScene } from '../../highlights/ChapterHighlightsScene';
import { CoverContent, type CoverContentProps } from './CoverContent';

export interface CoverTabProps {
  chapter: Chapter;
  /** Absent in previews of a chapter that nobody planned. */
  syllabus?: Syllabus;
  studentGroupId?: string | null;
  studentGroupTags?: TagData[];
  isSyllabusIntervalCurrent: boolean;
  isPreviewing: boolean;
  scrollableViewProps?: ScrollableViewProps;
}

/** What stands under the tabs of a cover. */
export function CoverTab({ name, ...props }: CoverContentProps & { name?: ChapterTabKey }) {
  const navigator = useNavigator();
  const isStudent = useIsStudent();
  const { chapter, syllabus, studentGroupId, studentGroupTags, scrollableViewProps } = props;
  const primaryColor = chapter.subject?.color ?? defaultSubjectColors.color;
  if (name === 'content') return <CoverContent {...props} />;
  if (!name) return null;
  if (!syllabus) return <Spinner />;

  const ofChapter = { chapterId: chapter.id, syllabusId: syllabus.id, scrollableViewProps };
  const ofClass = { navigator, isTabActive: false, studentGroupId, studentGroupTags };
  switch (name) {
    case 'homework':
      return isStudent ? (
        <OtherFeatureBody name="student-activities" {...ofChapter} {...ofClass} referrer="Atividades do Capítulo" />
      ) : (
        <OtherFeatureBody
          name="teacher-activities"
          {...ofClass}
          chapter={chapter}
          scrollableViewProps={scrollableViewProps}
          syllabusId={syllabus.id}
        />
      );
    case 'attachments':
      return isStudent ? (
        <OtherFeatureBody name="student-chapter-materials" {...ofChapter} />
      ) : (
        <OtherFeatureBody
          name="teacher-chapter-materials"
          {...ofChapter}
          isIntervalCurrent={props.isSyllabusIntervalCurrent}
          primaryColor={primaryColor}
          studentGroupId={studentGroupId}
        />
      );
    case 'highlights':
      return (
        <ChapterHighlightsScene
          chapter={chapter}
          primaryColor={primaryColor}
          scrollableViewProps={scrollableViewProps}
          syllabus={syllabus}
        />
      );
  }
}
