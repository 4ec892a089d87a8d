import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { activityInProgress, isActivityClosedForStudent } from '@/model/activities/studentDelivery';
import { isWaiting } from '@/model/answers/givenAnswers';
import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

/** Whether whoever leaves now leaves something undone: also a handed-in homework may have been changed since. */
export const hasUnsentWork = (state: AppState, activity: Activity) =>
  !isActivityClosedForStudent(activity) &&
  (activityInProgress(state, activity) ||
    Object.values(getMyActivityAnswers(state, { activityId: activity.id }))
      .flat()
      .some((answer) => isWaiting(answer) && answer.trace?.sent !== 'accepted'));
