import { platformUrl } from '@/common/constants';
import { path } from '@/data/network/address';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { activityReportAdapter } from '@/model/adapters/activityReportAdapter';
import { answerAdapter } from '@/model/adapters/answerAdapter';
import { exerciseAnswerFeedbackAdapter } from '@/model/adapters/exerciseAnswerFeedbackAdapter';
import { asSent, fields, listOf } from '@/model/adapters/readers';
import { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { ActivityReport } from '@/model/records/activity';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';
import { ask, tell } from './ask';

const readAnswers = listOf((json) => ActivityAnswer.load(answerAdapter.fromRemote(json)));
const readFeedbacks = listOf(exerciseAnswerFeedbackAdapter.fromRemote);

/** Brings an activity with its report, all its answers and all its feedback. */
export const fetchActivityReport =
  (activityId: string): Deferred<Promise<ActivityReport>> =>
  async (dispatch, getState) => {
    try {
      const reply = await ask(getState().user, platformUrl + path`/activities/${activityId}/report`);
      const read = fields(reply);
      const activityReport = activityReportAdapter.fromRemote(reply);
      const activity = activitiesAdapter.convertOneFromRemote({ activity: read('_embedded.activity', asSent) });
      const answers = read('_embedded.answers', readAnswers);
      const feedbacks = read('_embedded.feedbacks', readFeedbacks);
      dispatch({ type: 'ACTIVITY_REPORT_FETCH_SUCCESS', activity, activityReport });
      dispatch({ type: 'ANSWERS_FETCH_SUCCESS', answers });
      dispatch({ type: 'FEEDBACK_FETCH_SUCCESS', feedbacks });
      return activityReport;
    } catch (error) {
      dispatch({ type: 'ACTIVITY_REPORT_FETCH_FAILED', error });
      throw error;
    }
  };

export const setActivityFullyGraded =
  (activityId: string, isFullyGraded: boolean): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'ACTIVITY_REPORT_SET_IS_FULLY_GRADED_REQUESTED', activityId });
    try {
      const address = platformUrl + path`/activities/${activityId}/set-is-fully-graded`;
      await tell(getState().user, address, { method: 'POST', body: { is_fully_graded: isFullyGraded } });
      dispatch({ type: 'ACTIVITY_REPORT_SET_IS_FULLY_GRADED_SUCCESS', activityId });
    } catch (error) {
      dispatch({ type: 'ACTIVITY_REPORT_SET_IS_FULLY_GRADED_FAILED', error });
      dispatch(triggerNotification('Erro ao finalizar correção', 'error'));
      throw error;
    }
  };
