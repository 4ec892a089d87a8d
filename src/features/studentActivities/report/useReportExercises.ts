import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { showSolutionsAfterDeadline } from '@/model/activities/access';
import { isAssignment } from '@/model/activities/kinds';
import { useAppSelector } from '@/store/hooks';
import type { ReportedActivity } from './ReportGate';

/** An assignment has none. */
export const useReportExercises = ({ activity, syllabus }: ReportedActivity) =>
  useAppSelector((state) =>
    isAssignment(activity)
      ? null
      : getActivityExercisesResourceSelector(syllabus, activity, showSolutionsAfterDeadline(activity))(state),
  );
