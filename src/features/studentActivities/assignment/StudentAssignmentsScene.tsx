import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { EscapableView } from '@/kit/headers/EscapableView';
import type { ScreenNavigator } from '@/kit/navigation';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { RecoverableUnexpectedErrorIndicator, UnexpectedErrorIndicator } from '../UnexpectedErrorIndicator';
import { useStudentActivity } from '../useStudentActivity';
import { StudentAssignmentAnswering } from './StudentAssignmentAnswering';

export interface StudentAssignmentsSceneProps {
  activityId: string;
  navigator: ScreenNavigator;
  /** The part of the app that the student came from, for analytics. */
  referrer?: string;
  /** Absent where there is no cover: then leaving closes the screen. */
  navigateBackToActivityCover?(): void;
  /** Shows the teacher's grade and comment. */
  showReportMode?: boolean;
}

/** Where a student answers an assignment, and reads it again later. */
export function StudentAssignmentsScene(props: StudentAssignmentsSceneProps) {
  const { activityId, navigator, navigateBackToActivityCover } = props;
  const { known, resources } = useStudentActivity(activityId);
  const leave = () => {
    if (navigateBackToActivityCover && !known.activity?.hasExceededDeadline) navigateBackToActivityCover();
    else navigator.pop();
  };
  return (
    <ResourceDependency
      leave="back"
      onLeave={leave}
      renderPermanentError={() => (
        <EscapableView buttonType="back" onEscape={leave}>
          <UnexpectedErrorIndicator activityType="assignment" />
        </EscapableView>
      )}
      renderTransientError={({ requestRetry }) => (
        <EscapableView buttonType="back" onEscape={leave}>
          <RecoverableUnexpectedErrorIndicator
            activityType="assignment"
            color={known.syllabus ? getSyllabusColor(known.syllabus) : defaultSubjectColors.color}
            onTryAgainButtonPress={requestRetry}
          />
        </EscapableView>
      )}
      resources={resources}
    >
      {({ activity, syllabus }) => (
        <SegmentContextProvider fromActivityId={{ activityId }}>
          <StudentAssignmentAnswering {...props} assignment={activity} leave={leave} syllabus={syllabus} />
        </SegmentContextProvider>
      )}
    </ResourceDependency>
  );
}
