import { useCallback } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { CollapsingHeader } from '@/kit/headers/CollapsingHeader';
import { Header } from '@/kit/headers/Header';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { getHomeworkFilter } from '@/model/activities/homeworkFilters';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import type { StudentWithDeliveriesBySyllabus } from '@/model/students/deliveries';
import { getStudentGroupNameInSyllabus } from '@/model/students/studentsByClass';
import { getSyllabusDeliveries } from '@/model/students/syllabusDeliveries';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { ColoredTabs } from '../ColoredTabs';
import { getSyllabusFacts } from '../getSyllabusFacts';
import { StudentExpandedContentHeader } from '../StudentExpandedContentHeader';
import { useOpeningEvent } from '../useOpeningEvent';
import { StudentHomeworkList } from './StudentHomeworkList';

interface CoordinatorStudentSyllabusOverviewProps {
  student: StudentWithDeliveriesBySyllabus;
  /** Of the student, in the order of the tabs. */
  syllabi: readonly JoinedSyllabus[];
  /** The selected one. */
  syllabus: JoinedSyllabus;
  homeworks: readonly Activity[] | undefined;
  filter: ReturnType<typeof getHomeworkFilter>;
  isRefreshing: boolean;
  onRefresh(): void;
  onBack(): void;
  onHomeworkPress(activityId: string): void;
  onSelectFilter(filterKey: string): void;
  onSelectSyllabus(syllabusId: string): void;
}

const opened = { Mixpanel: 'Visibility - Open Syllabus Student Overview' };

export function CoordinatorStudentSyllabusOverview({
  student,
  syllabi,
  syllabus,
  homeworks,
  filter,
  isRefreshing,
  onRefresh,
  onBack,
  onHomeworkPress,
  onSelectFilter,
  onSelectSyllabus,
}: CoordinatorStudentSyllabusOverviewProps) {
  const color = getSyllabusColor(syllabus);
  const { delivered, total } = getSyllabusDeliveries(student, syllabus.id);
  const facts = { ...getSyllabusFacts(syllabus), 'Student membership ID': student.membershipId };
  useOpeningEvent(opened, facts, syllabus.id);
  const drawList = useCallback(
    (scrollableViewProps: ScrollableViewProps) => (
      <StudentHomeworkList
        filter={filter}
        homeworks={homeworks}
        isRefreshing={isRefreshing}
        membershipId={student.membershipId}
        onHomeworkPress={onHomeworkPress}
        onRefresh={onRefresh}
        onSelectFilter={onSelectFilter}
        scrollableViewProps={scrollableViewProps}
        syllabus={syllabus}
      />
    ),
    [filter, homeworks, isRefreshing, onHomeworkPress, onRefresh, onSelectFilter, student.membershipId, syllabus],
  );
  const drawHeader = (title = '') => (
    <>
      <Header
        bgColor={color}
        leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBack} />}
        textColor={colors.NEUTRAL_LIGHTEST}
      >
        {title}
      </Header>
      <ColoredTabs
        color={color}
        onChangeSelectedIndex={(index) => onSelectSyllabus(syllabi[index]?.id ?? syllabus.id)}
        selectedIndex={syllabi.indexOf(syllabus)}
        tabs={syllabi.map(({ id, title: name }) => ({ key: id, title: name.toLocaleUpperCase() }))}
      />
    </>
  );
  return (
    <View style={styles.screen}>
      <CollapsingHeader
        key={syllabus.id} // so that the list of another subject starts at the top
        collapsedHeader={drawHeader(student.name)}
        expandedHeader={
          <>
            {drawHeader()}
            <View style={[styles.student, { backgroundColor: color }]}>
              <StudentExpandedContentHeader
                backgroundColor={color}
                studentDeliveredCount={delivered}
                studentGroupName={getStudentGroupNameInSyllabus(student, syllabus)}
                studentName={student.name}
                studentNotDeliveredCount={total - delivered}
                studentProfilePictureURI={student.profilePictureURI}
                syllabusTitle={syllabus.title.toLocaleUpperCase()}
              />
            </View>
          </>
        }
        testID="student-hw-container"
      >
        {drawList}
      </CollapsingHeader>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  student: { paddingTop: 12 },
});
