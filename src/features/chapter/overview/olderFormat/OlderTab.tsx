import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useIsStudent } from '@/store/hooks';
import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { useOtherYearText } from '@/ui/syllabi/useOtherYearView';
import { CoverTab, type CoverTabProps } from '../cover/CoverTab';
import { ChapterBasicContentScene } from './ChapterBasicContentScene';

/** What stands under the tabs of a chapter of the older format. Materials and highlights look as in newer chapters. */
export function OlderTab({ name, ...props }: CoverTabProps & { name: ChapterTabKey }) {
  const isStudent = useIsStudent();
  const { chapter, syllabus, scrollableViewProps } = props;
  const otherYear = useOtherYearText(syllabus?.id ?? '');
  if (name === 'content') return <ChapterBasicContentScene {...props} />;
  if (name !== 'homework' || !syllabus || otherYear) return <CoverTab {...props} name={name} />;
  if (isStudent) {
    const place = { chapterId: chapter.id, syllabusId: syllabus.id };
    return <OtherFeatureBody name="student-chapter-homework" {...place} scrollableViewProps={scrollableViewProps} />;
  }
  const { color, secondaryColor } = chapter.subject ?? defaultSubjectColors;
  return (
    <OtherFeatureBody
      name="teacher-chapter-homework"
      chapter={chapter}
      primaryColor={color}
      scrollableViewProps={scrollableViewProps}
      secondaryColor={secondaryColor ?? color}
      syllabus={syllabus}
    />
  );
}
