import { askUnlessDeleted } from '@/actions/activities/myActivities';
import { askAgainIfMissing, tell } from '@/actions/ask';
import { ALREADY_DELIVERED_ERROR_MESSAGE } from '@/actions/exams';
import { writeInOrder } from '@/actions/writes/writeInOrder';
import { platformUrl } from '@/common/addresses';
import { serializeDateIgnoringTimezone } from '@/common/dateUtils';
import { captureException } from '@/common/reports/captureException';
import { isTransientNetworkError } from '@/common/utils';
import { path, query } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { attachmentsAdapter } from '@/model/adapters/attachmentsAdapter';
import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import { getUploadedURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { sendAndFinish } from './sendAndFinish';

type Answers = AnswersByExerciseId<ActivityAnswer>;

const refusals = {
  ANSWERS_SUBMIT_FORBIDDEN: 'forbidden',
  ANSWERS_SUBMIT_FORBIDDEN_ALREADY_DELIVERED: 'already delivered',
  ANSWERS_SUBMIT_FORBIDDEN_DEADLINE_EXCEEDED: 'too late',
  ANSWERS_SUBMIT_ACTIVITY_NOT_FOUND: 'not found',
  /** The exam goes on in another browser, or on another device. */
  ANSWERS_SUBMIT_SESSION_CONFLICT: 'elsewhere',
  /** The answers do not fit the exercises of the activity. */
  ANSWERS_SUBMIT_MISMATCHED_ANSWERS: 'mismatch',
} as const;

export type Refusal = (typeof refusals)[keyof typeof refusals];
export type Failure =
  | { kind: 'refused'; reason: Refusal; error?: unknown }
  | { kind: 'no line'; error: unknown }
  | { kind: 'failed'; error: unknown };

interface SubmissionOptions {
  /** The end of an exam whose time ran out. */
  examExpiredAt?: Date | null;
  /** Hands the activity in. */
  forceIsFinal?: boolean;
  /**
   * Called once if the answers did not fit the activity. Gives answers to the exercises that it has now, or null if
   * none can be sent yet: the exercises are unknown, say, or new to the student.
   */
  refit?(): Promise<Answers | null>;
}

/** Sends the given answers. Their photos must be at the school before. Gives null once the school has the answers. */
export const submitHomeworkAnswers =
  (
    activityId: string,
    answers: Answers,
    { refit, ...options }: SubmissionOptions = {},
  ): Deferred<Promise<Failure | null>> =>
  async (dispatch, getState) => {
    const { examExpiredAt, forceIsFinal: isFinalSubmission = false } = options;
    const submission = { activityId, isFinalSubmission };
    const { activeSessionId, photoUploads, user } = getState();
    const sent = {
      ...submission,
      memberId: user.membershipId,
      submittedAnswersByExerciseId: answers,
      uploadedURIs: getUploadedURIs(photoUploads),
    };
    dispatch({ type: 'ANSWERS_SUBMIT_REQUESTED', ...sent });
    try {
      const expiry = examExpiredAt ? query({ exam_expired_at: serializeDateIgnoringTimezone(examExpiredAt) }) : '';
      const address = platformUrl + path`/homeworks/${activityId}/answers` + expiry;
      const headers = { 'X-Orvana-Session': activeSessionId ?? '' };
      const body = { answers: writeBody(answers, isFinalSubmission) };
      const post = () => tell(user, address, { method: 'POST', headers, body, timeout: 20_000 });
      const send = () => dispatch(askUnlessDeleted(activityId, () => askAgainIfMissing(post)));

      const isForGood = await dispatch(
        isFinalSubmission
          ? sendAndFinish({ activityId, answers, isForced: Boolean(examExpiredAt), send })
          : writeInOrder(activityId, send),
      );
      dispatch({ type: 'ANSWERS_SUBMIT_SUCCESS', ...sent, isForGood });
      return null;
    } catch (error) {
      const type = getFailure(error);
      if (type === 'ANSWERS_SUBMIT_MISMATCHED_ANSWERS' && refit) {
        const fitted = await refit();
        if (fitted) return dispatch(submitHomeworkAnswers(activityId, fitted, options));
        // A later attempt may make the answers fit. Until then this is a plain failure: a mismatch may open the page
        // that deletes them from this device.
        dispatch({ type: 'ANSWERS_SUBMIT_FAILED', ...submission, error });
        return { kind: 'failed', error };
      }
      if (type === 'ANSWERS_SUBMIT_FORBIDDEN') {
        captureException(error, { level: 'error', tags: { location: 'actions/answers', activityId } });
      }
      dispatch({ type, ...submission, error });
      if (type !== 'ANSWERS_SUBMIT_FAILED') return { kind: 'refused', reason: refusals[type], error };
      return { kind: isLineBroken(getState(), error) ? 'no line' : 'failed', error };
    }
  };

export const isLineBroken = ({ connectionStatus }: AppState, error: unknown) =>
  !connectionStatus.isOnline || isTransientNetworkError(error);

const writeBody = (answers: Answers, isFinalSubmission: boolean) =>
  Object.fromEntries(
    Object.entries(answers).map(([exerciseId, ofExercise]) => [
      exerciseId,
      ofExercise.map((answer) => ({
        attachments: attachmentsAdapter.toRemote(answer.attachments),
        choice_id: answer.choiceId,
        photo_uris: answer.photoURIs,
        text_answer: answer.textAnswer,
        question_id: answer.questionId,
        is_final: isFinalSubmission || answer.isFinal === true,
      })),
    ]),
  );

function getFailure(error: unknown) {
  const { status, errorMessage } = readRefusal(error);
  switch (status) {
    case 403:
      if (errorMessage === ALREADY_DELIVERED_ERROR_MESSAGE) return 'ANSWERS_SUBMIT_FORBIDDEN_ALREADY_DELIVERED';
      if (errorMessage === 'activity deadline exceeded') return 'ANSWERS_SUBMIT_FORBIDDEN_DEADLINE_EXCEEDED';
      return 'ANSWERS_SUBMIT_FORBIDDEN';
    case 404:
      return 'ANSWERS_SUBMIT_ACTIVITY_NOT_FOUND';
    case 409:
      return 'ANSWERS_SUBMIT_SESSION_CONFLICT';
    case 422:
      return 'ANSWERS_SUBMIT_MISMATCHED_ANSWERS';
    default:
      return 'ANSWERS_SUBMIT_FAILED';
  }
}

export const answerSubmissionStatusReset = (submission: { activityId: string; isFinalSubmission: boolean }) =>
  ({ type: 'ANSWERS_SUBMIT_STATUS_RESET', ...submission }) as const;
