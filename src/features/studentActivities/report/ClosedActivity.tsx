import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import type { ScreenNavigator } from '@/kit/navigation';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { useAppSelector, useFeature } from '@/store/hooks';
import { WithActivityStatus } from '@/ui/activities/WithActivityStatus';
import { StudentActivityReportScene } from './StudentActivityReportScene';
import { StudentAssignmentReportScene } from './StudentAssignmentReportScene';

interface ClosedActivityProps {
  activity: Activity;
  /** Where the student came from. */
  referrer?: string;
  navigator: ScreenNavigator;
}

/** The report of a closed activity. In the older interface assignments have a report of their own. */
export function ClosedActivity({ activity, referrer, navigator }: ClosedActivityProps) {
  const isNewInterface = useFeature('student-activity-report-new-interface');
  const hasGrades = useAppSelector((state) => getActivityFeedbacks(state, activity.id).some(({ grade }) => grade));
  const Report = isAssignment(activity) && !isNewInterface ? StudentAssignmentReportScene : StudentActivityReportScene;
  return (
    <WithActivityStatus activity={activity}>
      {({ areSolutionsAvailable, hasBeenStarted, hasBeenSubmitted }) => (
        <Report
          activityId={activity.id}
          areSolutionsAvailable={areSolutionsAvailable}
          // What a teacher has graded counts as handed in, even if the student has only begun it.
          isActivitySubmitted={hasBeenSubmitted || (hasBeenStarted && hasGrades)}
          navigator={navigator}
          referrer={referrer}
        />
      )}
    </WithActivityStatus>
  );
}
