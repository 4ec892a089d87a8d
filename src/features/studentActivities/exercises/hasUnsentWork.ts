import { getAnswerState, hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { activityInProgress, isClosedBySchool } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

/** Whether whoever leaves now leaves something undone: also a handed-in homework may have been changed since. */
export const hasUnsentWork = (state: AppState, activity: Activity) =>
  !isClosedBySchool(activity) &&
  (activityInProgress(getAnswerState(state), activity) || hasUnsentAnswers(state, activity.id));
