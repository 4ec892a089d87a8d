import { type ComponentProps, useCallback } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BackButton } from '@/kit/buttons/iconButtons';
import { CollapsingHeader } from '@/kit/headers/CollapsingHeader';
import { Header } from '@/kit/headers/Header';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import type { StudentWithDeliveries } from '@/model/students/deliveries';
import { getStudentGroupNameInSyllabus } from '@/model/students/studentsByClass';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { getSyllabusFacts } from '../getSyllabusFacts';
import { StudentExpandedContentHeader } from '../StudentExpandedContentHeader';
import { useOpeningEvent } from '../useOpeningEvent';
import { StudentActivityList } from './StudentActivityList';

interface TeacherSyllabusStudentOverviewProps extends ComponentProps<typeof StudentActivityList> {
  onBack: () => void;
  student: StudentWithDeliveries;
  syllabus: Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'studentGroupsFromStudentGroupIds' | 'subjects'>;
}

export function TeacherSyllabusStudentOverview({
  onBack,
  student,
  syllabus,
  activities,
  onFilterSelect,
  renderActivityCard,
  selectedFilter,
}: TeacherSyllabusStudentOverviewProps) {
  const { 'Syllabus ID': syllabusId, ...facts } = getSyllabusFacts(syllabus);
  useOpeningEvent({ Intercom: 'Opened syllabus student overview' }, facts);
  useOpeningEvent(
    { Mixpanel: 'Visibility - Open Syllabus Student Overview' },
    { ...facts, 'Student membership ID': student.membershipId, 'Syllabus ID': syllabusId },
  );
  const drawList = useCallback(
    (scrollableViewProps: ScrollableViewProps) => (
      <StudentActivityList
        activities={activities}
        onFilterSelect={onFilterSelect}
        renderActivityCard={renderActivityCard}
        scrollableViewProps={scrollableViewProps}
        selectedFilter={selectedFilter}
      />
    ),
    [activities, onFilterSelect, renderActivityCard, selectedFilter],
  );
  const color = getSyllabusColor(syllabus);
  const getBar = (title: string) => (
    <Header
      bgColor={color}
      leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBack} />}
      textColor={colors.NEUTRAL_LIGHTEST}
    >
      {title}
    </Header>
  );
  return (
    <CollapsingHeader
      collapsedHeader={getBar(student.name)}
      expandedHeader={
        <View style={{ backgroundColor: color }}>
          {getBar('')}
          <StudentExpandedContentHeader
            backgroundColor={color}
            studentDeliveredCount={student.deliveredHomeworkIds.length}
            studentGroupName={getStudentGroupNameInSyllabus(student, syllabus)}
            studentName={student.name}
            studentNotDeliveredCount={student.notDeliveredHomeworkIds.length}
            studentProfilePictureURI={student.profilePictureURI}
            syllabusTitle={syllabus.title.toLocaleUpperCase()}
          />
        </View>
      }
      testID="student-hw-container"
    >
      {drawList}
    </CollapsingHeader>
  );
}
