import { groupBy, omit, pick } from 'es-toolkit';
import { changeEntry, changeItems, reuseEqual } from '@/common/changes';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { AppAction } from '../actionTable';
import type { FeedbackCore } from './feedbackActions';

type Feedbacks = Record<string, ExerciseAnswerFeedback[]>;

export const isSameFeedback = (one: FeedbackCore, other: FeedbackCore) =>
  one.homeworkId === other.homeworkId &&
  String(one.exerciseId) === String(other.exerciseId) &&
  (one.questionId ?? null) === (other.questionId ?? null) &&
  one.studentId === other.studentId;

/** Grades and comments by activity: those that a teacher gives, or those that a student received. */
function homeworkFeedbacks(state: Feedbacks = {}, action: AppAction): Feedbacks {
  switch (action.type) {
    case 'NEW_HOMEWORK_FEEDBACK':
      return put(state, { ...action.feedbackCore, needsSync: true, isSyncing: false, published: false });

    case 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST':
      return changeSent(state, action, (feedback) => ({ ...feedback, isSyncing: true }));

    case 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS':
      // What the teacher changed meanwhile is no longer syncing: it goes with the next submission.
      return changeSent(state, action, (feedback) =>
        feedback.isSyncing ? { ...feedback, published: action.publish, isSyncing: false, needsSync: false } : feedback,
      );

    case 'FEEDBACK_FETCH_SUCCESS':
      return reuseEqual(state, action.feedbacks.reduce(putUnlessWaiting, state));

    case 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS': {
      const received = action.data.embedded?.feedbacks ?? [];
      const listedIds = action.data.map(({ id }) => id);
      const byActivity: Feedbacks = groupBy(received, ({ homeworkId }) => homeworkId);
      return reuseEqual(state, { ...omit(state, listedIds), ...pick(byActivity, listedIds) });
    }

    default:
      return state;
  }
}

const put = (state: Feedbacks, feedback: ExerciseAnswerFeedback): Feedbacks =>
  changeEntry(state, feedback.homeworkId, (list = []) => {
    const held = list.find((other) => isSameFeedback(other, feedback));
    return held ? list.map((other) => (other === held ? feedback : other)) : [...list, feedback];
  });

const putUnlessWaiting = (state: Feedbacks, feedback: ExerciseAnswerFeedback) =>
  state[feedback.homeworkId]?.some((held) => held.needsSync && isSameFeedback(held, feedback))
    ? state
    : put(state, feedback);

const changeSent = (
  state: Feedbacks,
  submission: { homeworkId: string; homeworkFeedbacks: ExerciseAnswerFeedback[] },
  change: (feedback: ExerciseAnswerFeedback) => ExerciseAnswerFeedback,
) =>
  changeEntry(
    state,
    submission.homeworkId,
    (list) =>
      list &&
      changeItems(list, (feedback) =>
        !feedback.published && submission.homeworkFeedbacks.some((sent) => isSameFeedback(sent, feedback))
          ? change(feedback)
          : feedback,
      ),
  );

interface SubmissionStatus {
  success: boolean;
  error: unknown;
  publishing?: boolean;
  saving?: boolean;
}

function homeworkFeedbackSubmissionStatus(
  state: SubmissionStatus = { success: false, error: null },
  action: AppAction,
): SubmissionStatus {
  switch (action.type) {
    case 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST':
      return { success: false, error: null, publishing: action.publish, saving: !action.publish };
    case 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS':
      return { success: true, error: null };
    case 'HOMEWORK_FEEDBACK_SUBMIT_FAILED':
      return { success: false, error: action.error };
    default:
      return state;
  }
}

export const feedbackSlices = { homeworkFeedbacks, homeworkFeedbackSubmissionStatus };
