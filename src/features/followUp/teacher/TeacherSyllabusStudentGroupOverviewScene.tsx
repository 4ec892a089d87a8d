import { useMemo } from 'react';
import { requireRecord } from '@/common/invariant';
import { getActivitiesBySyllabusAndStudentGroupsResourceSelector } from '@/data/selectors/activities';
import { getStudentsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiWithTagsResource } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { type Refresh, ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { defaultFilterKey } from '@/model/activities/homeworkFilters';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getStudentCountByDeliveryRateRange, getStudentsWithDeliveries } from '@/model/students/deliveries';
import { getStudentsBySyllabusStudentGroups } from '@/model/students/studentsByClass';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { getYearName } from '@/model/tags/tagUtils';
import { useAppSelector } from '@/store/hooks';
import type { BodyProps } from '@/ui/BodiesContext';
import { getSyllabusFacts } from '../getSyllabusFacts';
import { useOpeningEvent } from '../useOpeningEvent';
import { TeacherSyllabusOverview } from './TeacherSyllabusOverview';

type ClassTab = BodyProps['teacher-overview'];

/** How a class is getting on in one subject: what it was given, and how much of it was handed in. */
export function TeacherSyllabusStudentGroupOverviewScene(tab: ClassTab) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  return tab.syllabusId && interval ? <FetchedClass {...tab} interval={interval} /> : <UnavailableContent />;
}

function FetchedClass({ interval, syllabusId, studentGroupId, ...tab }: ClassTab & { interval: SyllabusInterval }) {
  const activities = useAppSelector(
    getActivitiesBySyllabusAndStudentGroupsResourceSelector(interval, defaultFilterKey),
  );
  const syllabi = useAppSelector(getSyllabiWithTagsResource);
  const resources = {
    activities,
    syllabi: checkedResource(syllabi, (all) => all.some(({ id }) => id === syllabusId)),
    studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
    students: useAppSelector(getStudentsResource),
  };
  return (
    <ResourceDependency resources={resources}>
      {(data) => {
        const syllabus = data.syllabi.find(({ id }) => id === syllabusId);
        const studentGroup = data.studentGroups[studentGroupId ?? ''];
        return (
          <LoadedClass
            {...tab}
            activities={data.activities[syllabusId]?.[studentGroupId ?? '']}
            isRefreshing={data.isRefreshing}
            isSyllabusCurrentYear={isSyllabusIntervalCurrent(interval)}
            requestRefresh={data.requestRefresh}
            studentGroup={requireRecord(studentGroup, 'Expected the class to be found')}
            students={data.students}
            syllabus={requireRecord(syllabus, 'Expected the syllabus to be found')}
          />
        );
      }}
    </ResourceDependency>
  );
}

interface LoadedClassProps extends Pick<ClassTab, 'navigator' | 'navigateToActivitiesTab'>, Refresh {
  /** The activities of the class that have ended in the last 60 days. */
  activities?: Activity[];
  isSyllabusCurrentYear: boolean;
  studentGroup: StudentGroup;
  students: Member[];
  syllabus: Syllabus & Pick<JoinedSyllabus, 'subjects' | 'mainSubject'>;
}

const none: Activity[] = [];

function LoadedClass({
  activities = none,
  navigator,
  navigateToActivitiesTab,
  studentGroup,
  students,
  syllabus,
  ...shown
}: LoadedClassProps) {
  const studentCountByDeliveryRateRange = useMemo(() => {
    const withDeliveries = getStudentsWithDeliveries(students, activities, [syllabus]);
    const ofClass = getStudentsBySyllabusStudentGroups(withDeliveries, syllabus).get(studentGroup.id);
    return ofClass && getStudentCountByDeliveryRateRange(ofClass);
  }, [activities, studentGroup, students, syllabus]);

  useOpeningEvent(
    { Mixpanel: 'Visibility - Open Syllabus Overview', Intercom: 'Opened syllabus overview' },
    { ...getSyllabusFacts(syllabus), Year: getYearName(syllabus.schoolYearId), studentGroup: studentGroup.name },
    `${syllabus.id} ${studentGroup.id}`,
  );

  return (
    <TeacherSyllabusOverview
      {...shown}
      onHomeworkVisibilityPress={navigateToActivitiesTab}
      onStudentVisibilityPress={() =>
        navigator.present({
          screen: 'TeacherSyllabusStudentIndex',
          props: { studentGroupId: studentGroup.id, syllabusId: syllabus.id },
        })
      }
      selectedStudentGroupName={studentGroup.name}
      studentCountByDeliveryRateRange={studentCountByDeliveryRateRange}
      syllabus={syllabus}
    />
  );
}
