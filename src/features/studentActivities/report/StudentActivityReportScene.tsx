import type { Route, ScreenNavigator } from '@/kit/navigation';
import { canAccessActivityAfterDeadline } from '@/model/activities/access';
import { HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { useFeature } from '@/store/hooks';
import { NewReport } from './NewReport';
import { OlderReport } from './OlderReport';
import { type ReportedActivity, ReportGate } from './ReportGate';

interface StudentActivityReportSceneProps {
  activityId: string;
  areSolutionsAvailable: boolean;
  isActivitySubmitted: boolean;
  /** For the older interface alone. Without it the colour of the syllabus is used. */
  primaryColor?: string;
  /** The part of the app that the student came from, for analytics. */
  referrer?: string;
  navigator: ScreenNavigator;
}

export interface ReportProps
  extends ReportedActivity,
    Pick<StudentActivityReportSceneProps, 'isActivitySubmitted' | 'primaryColor'> {
  onClose(): void;
  /** Absent where the student may not see the questions. */
  onExercisePress?(exerciseId: string): void;
}

/** How one activity went for the student, once it is closed for them. */
export function StudentActivityReportScene({ navigator, ...props }: StudentActivityReportSceneProps) {
  const isNewInterface = useFeature('student-activity-report-new-interface');
  const Report = isNewInterface ? NewReport : OlderReport;
  const close = () => navigator.pop();
  return (
    <ReportGate {...props} eventName={HOMEWORK_EVENTS.ReportViewed} onClose={close}>
      {({ activity, syllabus }) => (
        <Report
          activity={activity}
          isActivitySubmitted={props.isActivitySubmitted}
          onClose={close}
          onExercisePress={
            canAccessActivityAfterDeadline(activity)
              ? (exerciseId) => navigator.present(getExerciseRoute(activity, exerciseId, props))
              : undefined
          }
          primaryColor={props.primaryColor}
          syllabus={syllabus}
        />
      )}
    </ReportGate>
  );
}

type Opened = Pick<StudentActivityReportSceneProps, 'activityId' | 'areSolutionsAvailable' | 'referrer'>;

const getExerciseRoute = (
  activity: Activity,
  initialSelectedExerciseId: string,
  { activityId, areSolutionsAvailable, referrer }: Opened,
): Route =>
  isAssignment(activity)
    ? { screen: 'StudentAssignments', props: { activityId, referrer, showReportMode: true } }
    : {
        screen: 'HomeworkExercises',
        props: { activityId, areSolutionsAvailable, initialSelectedExerciseId, isReportView: true, referrer },
      };
