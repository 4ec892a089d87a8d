import type { AppAction } from '../actionTable';

/** The latest submission of one activity's answers. */
export interface AnswerSubmissionStatus {
  inProgress: boolean;
  /** There is an outcome. */
  done: boolean;
  success: boolean;
  error: unknown;
  forbidden: boolean;
  alreadyDelivered: boolean;
  deadlineExceeded: boolean;
  activityNotFound: boolean;
  /** The exam is open on another device. */
  conflict: boolean;
  /** The answers do not fit the exercises of the activity. */
  mismatchedAnswers: boolean;
}

export const answerSubmissionStatusInitialState: AnswerSubmissionStatus = {
  inProgress: false,
  done: false,
  success: false,
  error: null,
  forbidden: false,
  alreadyDelivered: false,
  deadlineExceeded: false,
  activityNotFound: false,
  conflict: false,
  mismatchedAnswers: false,
};

type Statuses = Record<string, AnswerSubmissionStatus>;
interface Submission {
  activityId: string;
  isFinalSubmission: boolean;
}

const getKey = ({ activityId, isFinalSubmission }: Submission) => `${activityId}${isFinalSubmission ? '.final' : ''}`;

export const getAnswerSubmissionStatus = (
  { answerSubmissionStatuses }: { answerSubmissionStatuses: Statuses },
  submission: Submission,
) => answerSubmissionStatuses[getKey(submission)] ?? answerSubmissionStatusInitialState;

export function answerSubmissionStatuses(state: Statuses = {}, action: AppAction): Statuses {
  switch (action.type) {
    case 'ANSWERS_SUBMIT_REQUESTED':
      return put(state, action, { inProgress: true });
    case 'ANSWERS_SUBMIT_SUCCESS':
      return put(state, action, { done: true, success: true });
    case 'ANSWERS_SUBMIT_FAILED':
      return putFailure(state, action, {});
    case 'ANSWERS_SUBMIT_SESSION_CONFLICT':
      return putFailure(state, action, { forbidden: true, conflict: true });
    case 'ANSWERS_SUBMIT_MISMATCHED_ANSWERS':
      return putFailure(state, action, { mismatchedAnswers: true });
    case 'ANSWERS_SUBMIT_FORBIDDEN':
      return putFailure(state, action, { forbidden: true });
    case 'ANSWERS_SUBMIT_FORBIDDEN_DEADLINE_EXCEEDED':
      return putFailure(state, action, { forbidden: true, deadlineExceeded: true });
    case 'ANSWERS_SUBMIT_FORBIDDEN_ALREADY_DELIVERED':
      return putFailure(state, action, { forbidden: true, alreadyDelivered: true });
    case 'ANSWERS_SUBMIT_ACTIVITY_NOT_FOUND':
      return putFailure(state, action, { activityNotFound: true });
    case 'ANSWERS_SUBMIT_STATUS_RESET': {
      const held = getAnswerSubmissionStatus({ answerSubmissionStatuses: state }, action);
      // A submission that is under way has no outcome yet: there is nothing to forget.
      return held === answerSubmissionStatusInitialState || held.inProgress
        ? state
        : { ...state, [getKey(action)]: answerSubmissionStatusInitialState };
    }
    default:
      return state;
  }
}

const put = (state: Statuses, submission: Submission, status: Partial<AnswerSubmissionStatus>): Statuses => ({
  ...state,
  [getKey(submission)]: { ...answerSubmissionStatusInitialState, ...status },
});

const putFailure = (
  state: Statuses,
  action: Submission & { error: unknown },
  reason: Partial<AnswerSubmissionStatus>,
) => put(state, action, { done: true, error: action.error, ...reason });
