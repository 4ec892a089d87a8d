import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import type { ScreenNavigator } from '@/kit/navigation';
import { canAccessActivityAfterDeadline } from '@/model/activities/access';
import { ASSIGNMENTS_EVENTS } from '@/model/activities/activityEvents';
import { getAssignmentFeedback } from '@/model/activities/grades';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { getMyAssignmentAnswer } from '../assignment/assignmentAnswer';
import { ReportGate } from './ReportGate';
import { StudentAssignmentReport } from './StudentAssignmentReport';

interface StudentAssignmentReportSceneProps {
  activityId: string;
  isActivitySubmitted: boolean;
  /** The part of the app that the student came from, for analytics. */
  referrer?: string;
  navigator: ScreenNavigator;
}

export function StudentAssignmentReportScene({ navigator, ...props }: StudentAssignmentReportSceneProps) {
  const { activityId, referrer } = props;
  const studentName = useAppSelector((state) => state.user.name);
  const hasAnswer = useAppSelector((state) => Boolean(getMyAssignmentAnswer(state, activityId, true)));
  const feedback = useAppSelector((state) => getAssignmentFeedback(getActivityFeedbacks(state, activityId)));
  const close = () => navigator.pop();
  const seeActivity = () =>
    navigator.present({
      screen: 'StudentAssignments',
      props: { activityId, referrer, showReportMode: Boolean(feedback) },
    });
  return (
    <ReportGate {...props} eventName={ASSIGNMENTS_EVENTS.ReportViewed} onClose={close}>
      {({ activity, syllabus }) => (
        <StudentAssignmentReport
          activity={activity}
          color={getSyllabusColor(syllabus)}
          feedback={feedback}
          hasAnswer={hasAnswer}
          onClose={close}
          onSeeActivityPress={canAccessActivityAfterDeadline(activity) ? seeActivity : undefined}
          studentName={studentName}
        />
      )}
    </ReportGate>
  );
}
