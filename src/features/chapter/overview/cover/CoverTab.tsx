import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { BaseErrorComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { type ScrollableViewProps, ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useIsStudent } from '@/store/hooks';
import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { useOtherYearText } from '@/ui/syllabi/useOtherYearView';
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
  const otherYear = useOtherYearText(syllabus?.id ?? '');
  if (name === 'content') return <CoverContent {...props} />;
  if (!name) return null;
  if (!syllabus) return <Spinner />;
  // These lists are of the selected year, and what a teacher adds to them would go to the classes of the other one.
  if (otherYear && name !== 'highlights') {
    return (
      <ScrollViewWithSVP scrollableViewProps={scrollableViewProps}>
        <BaseErrorComponent helperText={otherYear} titleText="Ops..." />
      </ScrollViewWithSVP>
    );
  }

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
