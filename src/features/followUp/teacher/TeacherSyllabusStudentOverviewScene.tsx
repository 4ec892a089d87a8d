import { useCallback, useState } from 'react';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { requireRecord } from '@/common/invariant';
import { getStudentSyllabusActivitiesResourceSelector } from '@/data/selectors/activities';
import { getSyllabusStudentWithDeliveriesResourceSelector } from '@/data/selectors/studentDeliveries';
import { getSyllabusWithStudentGroupsAndTagsResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { FeatureWebOnlyModal } from '@/kit/feedback/FeatureWebOnlyModal';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { getHomeworkFilter } from '@/model/activities/homeworkFilters';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { StudentActivityCardContainer } from '@/ui/activities/StudentActivityCardContainer';
import { TeacherSyllabusStudentOverview } from './TeacherSyllabusStudentOverview';

interface TeacherSyllabusStudentOverviewSceneProps {
  navigator: ScreenNavigator;
  /** Of the student. */
  membershipId: string;
  syllabusId: string;
}

/** One student's activities in one subject. Homework and exams that were handed in lead to their report. */
export function TeacherSyllabusStudentOverviewScene({
  navigator,
  membershipId,
  syllabusId,
}: TeacherSyllabusStudentOverviewSceneProps) {
  const dispatch = useAppDispatch();
  const [displayAssignmentWebOnlyModal, showAssignmentWebOnlyModal] = useState(false);
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), 'No syllabus interval is selected');
  const filterKey = useAppSelector((state) => state.selectedHomeworkFilterKey);
  const resources = {
    activities: useAppSelector(
      getStudentSyllabusActivitiesResourceSelector(interval, syllabusId, filterKey, membershipId),
    ),
    student: useAppSelector(
      getSyllabusStudentWithDeliveriesResourceSelector(interval, syllabusId, filterKey, membershipId),
    ),
    syllabus: useAppSelector(getSyllabusWithStudentGroupsAndTagsResourceSelector(syllabusId)),
  };
  // The same function each time: what changes elsewhere on the screen must not redraw the cards.
  const renderActivityCard = useCallback(
    (activity: Activity) => (
      <StudentActivityCardContainer
        activity={activity}
        onActivityPress={() =>
          isAssignment(activity)
            ? showAssignmentWebOnlyModal(true)
            : navigator.present({
                screen: 'ActivityStudentReport',
                props: { activityId: activity.id, memberId: membershipId },
              })
        }
        studentMembershipId={membershipId}
      />
    ),
    [navigator, membershipId],
  );
  return (
    <>
      <ResourceDependency leave="back" resources={resources}>
        {({ activities, student, syllabus }) => (
          <TeacherSyllabusStudentOverview
            activities={activities}
            onBack={() => navigator.pop()}
            onFilterSelect={(key) => dispatch(selectHomeworkFilterKey(key))}
            renderActivityCard={renderActivityCard}
            selectedFilter={getHomeworkFilter(filterKey)}
            student={requireRecord(student, 'Expected the student to be found')}
            syllabus={requireRecord(syllabus, 'Expected the syllabus to be found')}
          />
        )}
      </ResourceDependency>
      <FeatureWebOnlyModal
        featureText="editar, acompanhar e corrigi-los!"
        isVisible={displayAssignmentWebOnlyModal}
        onDismiss={() => showAssignmentWebOnlyModal(false)}
        text="Por enquanto só é possível acessar os seus trabalhos pela plataforma web."
        title="Acompanhe pela Web"
      />
    </>
  );
}
