import { getAnswerState, hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { activityInProgress, isClosedBySchool } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

/** Whether the student has answers that are not handed in yet. Changes after an earlier hand-in count, too. */
export const hasUnsentWork = (state: AppState, activity: Activity) =>
  !isClosedBySchool(activity) &&
  (activityInProgress(getAnswerState(state), activity) || hasUnsentAnswers(state, activity.id));
