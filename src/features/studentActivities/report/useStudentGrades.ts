import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getActivitySolutionsState } from '@/data/selectors/chapterSolutions';
import { getStudentGrades } from '@/model/activities/studentGrades';
import type { Activity } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';

export function useStudentGrades(activity: Activity, isActivitySubmitted: boolean) {
  const answers = useAppSelector((state) =>
    getMyActivityAnswers(state, { activityId: activity.id, hasActivityEnded: true }),
  );
  const feedbacks = useAppSelector((state) => getActivityFeedbacks(state, activity.id));
  const areSolutionsAwaited = useAppSelector((state) => getActivitySolutionsState(state, activity) !== 'there');
  return getStudentGrades({ activity, answers, feedbacks, isActivitySubmitted, areSolutionsAwaited });
}
