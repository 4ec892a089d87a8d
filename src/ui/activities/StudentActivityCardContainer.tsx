import { useContext } from 'react';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { BasicPermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { canAccessActivityAfterDeadline } from '@/model/activities/access';
import { shouldExamCardNotBeInteractable, shouldNonExamCardNotBeInteractable } from '@/model/activities/cardPress';
import { didStudentDeliverActivity } from '@/model/activities/deliveries';
import { isExam } from '@/model/activities/kinds';
import { getLifeCycleStatus } from '@/model/activities/lifeCycle';
import { getEndDateForStudent } from '@/model/activities/statusClock';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { StudentActivityCard } from './StudentActivityCard';
import { useActivityProgress } from './useActivityProgress';
import { WithActivityStatus } from './WithActivityStatus';

interface StudentActivityCardContainerProps {
  activity: Activity;
  onActivityPress: () => void;
  /** The student whose card a teacher sees; absent on the student's own. */
  studentMembershipId?: string;
}

/** Loads what the card of one activity shows, and decides whether the card can be pressed. */
export function StudentActivityCardContainer({ activity, ...card }: StudentActivityCardContainerProps) {
  const membersResource = useAppSelector(getAllTeachersAndCoordinatorsResource);
  const syllabusResource = useAppSelector(getSyllabusWithSubjectsResourceSelector(activity.syllabusId));
  // Activities of small pupils have such cards only on a computer.
  if (useContext(SegmentContext) === 'initial') return null;
  return (
    <ResourceDependency resources={{ members: membersResource, syllabus: syllabusResource }}>
      {({ members, syllabus }) =>
        syllabus ? (
          <CardOfSyllabus
            {...card}
            activity={activity}
            syllabus={syllabus}
            authorName={activity.authorId ? members[activity.authorId]?.name : undefined}
          />
        ) : (
          <BasicPermanentErrorComponent />
        )
      }
    </ResourceDependency>
  );
}

interface CardOfSyllabusProps extends StudentActivityCardContainerProps {
  syllabus: Syllabus & Pick<JoinedSyllabus, 'mainSubject'>;
  authorName?: string;
}

function CardOfSyllabus({ activity, syllabus, authorName, onActivityPress, studentMembershipId }: CardOfSyllabusProps) {
  const descriptions = useAppSelector((state) => getActivityChapterDescriptions(state, syllabus, activity));
  const { isActivityInProgress } = useActivityProgress(activity);
  const hasAllDescriptions = descriptions.length === activity.chapterIds.length;
  const card = {
    activityType: activity.type,
    activityTitle: activity.title,
    assignmentType: activity.assignmentType,
    intendedSituation: activity.intendedSituation,
    startDate: activity.startDate,
    authorName,
    numberedChapters: hasAllDescriptions
      ? descriptions.map(({ id, title }) => ({ title, number: getSyllabusChapterNumber(syllabus, id) }))
      : [],
    numOfQuestions: activity.exerciseIds.length,
    syllabusName: syllabus.title,
    syllabusColor: getSyllabusColor(syllabus),
  };

  if (studentMembershipId) {
    const delivered = didStudentDeliverActivity(activity, studentMembershipId);
    return (
      <StudentActivityCard
        {...card}
        isTeacherViewing
        activityLifeCycleStatus={getLifeCycleStatus(activity)}
        delivered={delivered}
        endDate={activity.endDate}
        onPress={delivered ? onActivityPress : undefined}
      />
    );
  }

  const isInert = isExam(activity) ? shouldExamCardNotBeInteractable : shouldNonExamCardNotBeInteractable;
  return (
    <WithActivityStatus activity={activity}>
      {(status) => (
        <StudentActivityCard
          {...card}
          activityLifeCycleStatus={status.activityLifeCycleStatus}
          delivered={status.hasBeenSubmitted || (status.hasBeenStarted && !status.isClosedForStudent)}
          inProgress={isActivityInProgress}
          isGraded={status.isGraded}
          endDate={getEndDateForStudent(activity, status)}
          onPress={
            isInert({ ...status, canAccessActivityAfterDeadline: canAccessActivityAfterDeadline(activity) })
              ? undefined
              : onActivityPress
          }
        />
      )}
    </WithActivityStatus>
  );
}
