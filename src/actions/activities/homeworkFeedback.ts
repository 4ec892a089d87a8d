import { tell } from '@/actions/ask';
import { writeInOrder } from '@/actions/writes/writeInOrder';
import { platformUrl } from '@/common/addresses';
import { getSchoolTime } from '@/common/schoolClock';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { renewActivityReports } from '@/data/graphql/renewActivityReports';
import { path } from '@/data/network/address';
import { getActivityUnpublishedFeedbacks, getActivityUnsyncedFeedbacks } from '@/data/selectors/activityFeedbacks';
import { exerciseAnswerFeedbackAdapter } from '@/model/adapters/exerciseAnswerFeedbackAdapter';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import type { FeedbackCore } from '@/store/feedback/feedbackActions';
import { getAnswerName, getFeedbackPlace } from '@/store/feedback/feedbackSlices';
import { triggerNotification } from '@/store/notifications/notification';
import { fetchActivityReport } from './activityReport';

/** Keeps a grade and a comment on the device until they are submitted. */
export const saveHomeworkFeedback =
  ({ studentId, homeworkId, exerciseId, questionId, comment, grade }: FeedbackCore): Deferred<AppAction> =>
  (dispatch) => {
    const feedbackCore = { studentId, homeworkId, exerciseId, questionId, comment, grade };
    return dispatch({ type: 'NEW_HOMEWORK_FEEDBACK', feedbackCore, at: getSchoolTime() });
  };

interface Submission {
  homeworkId: string;
  /** Hands back to the students all that they do not have yet; else what was changed is saved. */
  publish: boolean;
  fetchHomeworkReportOnSuccess: boolean;
}

/**
 * Sends the corrections of an activity, with what is being typed. Does not wait for the outcome, which lies in
 * `homeworkFeedbackSubmissionStatus`. One submission runs at a time.
 */
export const submitHomeworkFeedback =
  ({ fetchHomeworkReportOnSuccess, ...submission }: Submission): Deferred<void> =>
  (dispatch, getState) => {
    const { publishing, saving } = getState().homeworkFeedbackSubmissionStatus;
    if (publishing || saving) return;
    const { homeworkId, publish } = submission;
    takeOverUnsavedWork(homeworkId);
    const collect = publish ? getActivityUnpublishedFeedbacks : getActivityUnsyncedFeedbacks;
    const homeworkFeedbacks = collect(getState(), homeworkId);
    if (homeworkFeedbacks.length === 0) return;
    dispatch(submit({ ...submission, homeworkFeedbacks }, fetchHomeworkReportOnSuccess));
  };

interface Sending extends Omit<Submission, 'fetchHomeworkReportOnSuccess'> {
  homeworkFeedbacks: ExerciseAnswerFeedback[];
  isRepeat?: boolean;
}

export const sendFeedback =
  (sending: Sending): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { homeworkId, homeworkFeedbacks, publish } = sending;
    const { user } = getState();
    const submission = { ...sending, memberId: user.membershipId };
    dispatch({ type: 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST', ...submission });
    const body = homeworkFeedbacks.map((feedback) => exerciseAnswerFeedbackAdapter.toRemote(feedback, publish));
    const address = platformUrl + path`/activities/${homeworkId}/feedback`;
    const send = () => tell(user, address, { method: 'POST', body, timeout: 20_000 });
    const isForGood = await dispatch(writeInOrder(getFeedbackPlace(homeworkId), send));
    // What the students have is never sent again.
    dispatch({ type: 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS', ...submission, isForGood: isForGood || publish });
  };

/** Most of what is handed back was saved before, and may have been changed from another device since. */
const renew =
  ({ homeworkId, homeworkFeedbacks, publish }: Sending): Deferred<Promise<ExerciseAnswerFeedback[]>> =>
  async (dispatch, getState) => {
    const memberId = getState().user.membershipId;
    // Nothing leaves yet, but the buttons wait.
    dispatch({ type: 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST', homeworkId, publish, memberId, homeworkFeedbacks: [] });
    await dispatch(fetchActivityReport(homeworkId));
    const names = new Set(homeworkFeedbacks.map(getAnswerName));
    return getActivityUnpublishedFeedbacks(getState(), homeworkId).filter((one) => names.has(getAnswerName(one)));
  };

const submit =
  (sending: Sending, fetchHomeworkReportOnSuccess: boolean): Deferred<Promise<void>> =>
  async (dispatch) => {
    const { homeworkId, publish } = sending;
    try {
      const homeworkFeedbacks = publish ? await dispatch(renew(sending)) : sending.homeworkFeedbacks;
      await dispatch(sendFeedback({ ...sending, homeworkFeedbacks }));
    } catch (error) {
      dispatch({ type: 'HOMEWORK_FEEDBACK_SUBMIT_FAILED', error });
      const attempt = publish ? 'devolver' : 'salvar';
      dispatch(triggerNotification(`Não foi possível ${attempt}. Verifique conexão`, 'error'));
      return;
    }
    dispatch(triggerNotification(publish ? 'Devolvido com sucesso' : 'Salvo com sucesso', 'success'));
    // The store is told when the report does not come; the feedback is saved all the same.
    if (fetchHomeworkReportOnSuccess) dispatch(fetchActivityReport(homeworkId)).catch(() => undefined);
    if (publish) renewActivityReports();
  };
