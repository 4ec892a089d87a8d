import { memo } from 'react';
import { Card } from '@/kit/cards/CardGrid';
import { SegmentPicker } from '@/kit/contexts/SegmentContext';
import type { SyllabusStudentGroup } from '@/model/studentGroups/syllabusStudentGroups';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { isSchoolYearFromInitialSegment } from '@/model/tags/schoolYearSegmentUtils';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { CardContent } from './CardContent';
import type { ClassNavigation } from './useClassNavigation';

interface ClassCardProps {
  card: SyllabusStudentGroup;
  isStudent: boolean;
  showVideoConferences: boolean;
  navigation: ClassNavigation;
}

/** One class in one subject. */
export const ClassCard = memo(function ClassCard({
  card,
  isStudent,
  showVideoConferences,
  navigation,
}: ClassCardProps) {
  const actions = {
    navigateToStudentGroupSyllabusFeed: () => navigation.navigateToStudentGroupSyllabusFeed(card),
    navigateToStudentGroupContent: () => navigation.navigateToStudentGroupContent(card),
    navigateToCurrentChapter: () => navigation.navigateToCurrentChapter(card),
    navigateToStudentGroupVideoConference: () => navigation.navigateToStudentGroupVideoConference(card),
  };
  const segmentGroup = isSchoolYearFromInitialSegment(card.syllabus.schoolYearId) ? 'initial' : 'final';
  return (
    <SegmentContextProvider fromSegmentGroup={{ segmentGroup }}>
      <Card
        title={card.syllabusTitle}
        subtitle={card.studentGroupName}
        titleColor={getSyllabusColor(card.syllabus)}
        onPress={actions.navigateToStudentGroupSyllabusFeed}
      >
        <SegmentPicker InitialSegmentsChoice={null} FinalSegmentsChoice={CardContent}>
          {(Content) =>
            Content && (
              <Content
                {...actions}
                syllabusStudentGroup={card}
                isStudent={isStudent}
                showVideoConferences={showVideoConferences && !!card.videoConferenceExternalLink}
              />
            )
          }
        </SegmentPicker>
      </Card>
    </SegmentContextProvider>
  );
});
