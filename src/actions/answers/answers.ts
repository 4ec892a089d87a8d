import { tell } from '@/actions/ask';
import { ALREADY_DELIVERED_ERROR_MESSAGE } from '@/actions/exams';
import { writeInOrder } from '@/actions/writes/writeInOrder';
import { platformUrl } from '@/common/addresses';
import { serializeDateIgnoringTimezone } from '@/common/dateUtils';
import { captureException } from '@/common/reports/captureException';
import { path, query } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { getSchoolTime } from '@/data/network/schoolClock';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { writeAttachments } from '@/model/adapters/writeAttachments';
import { type AnswersByExerciseId, getAnswer } from '@/model/answers/getAnswer';
import { takesAnswerBack } from '@/model/answers/givenAnswers';
import { getUploadedURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AnswerFields } from '@/model/records/answer';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import type { Deferred } from '@/store/deferredActions';
import { syncChapterAnswers } from './chapterAnswersSync';
import { handIn } from './handIn';

type Question = Pick<AnswerFields, 'activityId' | 'exerciseId' | 'questionId'>;
type Answer = Question & Pick<AnswerFields, 'choiceId' | 'photoURIs' | 'textAnswer' | 'attachments'>;
type Answers = AnswersByExerciseId<ActivityAnswer>;

/** Keeps an answer on the device. It reaches the service with the next submission of its activity. */
export const saveAnswer =
  (answer: Answer): Deferred =>
  (dispatch, getState) => {
    const state = getState();
    const given = getMyActivityAnswers(state, { activityId: answer.activityId, hasActivityEnded: false });
    return dispatch({
      type: 'NEW_ANSWER_FOR_ACTIVITY',
      answer: { ...answer, memberId: state.user.membershipId },
      isCleared: takesAnswerBack(given, answer),
      replaced: getAnswer(given, answer.exerciseId, answer.questionId),
      at: getSchoolTime(),
    });
  };

/** Blanks for the listed questions: the service may refuse answers that leave out an exercise. */
export const createEmptyAnswers =
  (
    activityId: string,
    exercises: { exerciseId: string; questions: { questionId: string }[] }[],
    questionIds: string[],
  ): Deferred<void> =>
  (dispatch, getState) => {
    const { membershipId: memberId } = getState().user;
    const blanks = exercises.flatMap(({ exerciseId, questions }) =>
      questions
        .filter(({ questionId }) => questionIds.includes(questionId))
        .map(({ questionId }) => ({ activityId, exerciseId, questionId, memberId })),
    );
    if (blanks.length > 0) dispatch({ type: 'BLANK_ANSWERS_MADE', answers: blanks, at: getSchoolTime() });
  };

interface SubmissionOptions {
  /** The end of an exam whose time ran out. */
  examExpiredAt?: Date | null;
  /** Hands the activity in. */
  forceIsFinal?: boolean;
  /** Asked once, when the answers did not fit: gives them as the activity wants them now; null while nobody knows it. */
  refit?(): Promise<Answers | null>;
}

/** Sends all answers to an activity, their photos under uploaded addresses. The outcome lies in the submission's status. */
export const submitHomeworkAnswers =
  (activityId: string, answers: Answers, options: SubmissionOptions = {}): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const submission = { activityId, isFinalSubmission: options.forceIsFinal === true };
    if (!getAnswerSubmissionStatus(getState(), submission).inProgress)
      await dispatch(submit(activityId, answers, options));
  };

const submit =
  (activityId: string, answers: Answers, { refit, ...options }: SubmissionOptions): Deferred<Promise<void>> =>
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
      const send = () => tell(user, address, { method: 'POST', headers, body, timeout: 20_000 });

      const isForGood = await dispatch(
        isFinalSubmission
          ? handIn({ activityId, answers, isForced: Boolean(examExpiredAt), send })
          : writeInOrder(activityId, send),
      );
      dispatch({ type: 'ANSWERS_SUBMIT_SUCCESS', ...sent, isForGood });
    } catch (error) {
      const type = getFailure(error);
      if (type === 'ANSWERS_SUBMIT_MISMATCHED_ANSWERS' && refit) {
        const fitted = await refit();
        if (fitted) return dispatch(submit(activityId, fitted, options));
        // Whoever is told that they do not fit throws them away.
        dispatch({ type: 'ANSWERS_SUBMIT_FAILED', ...submission, error });
        return;
      }
      if (type === 'ANSWERS_SUBMIT_FORBIDDEN') {
        captureException(error, { level: 'error', tags: { location: 'actions/answers', activityId } });
      }
      dispatch({ type, ...submission, error });
    }
  };

const writeBody = (answers: Answers, isFinalSubmission: boolean) =>
  Object.fromEntries(
    Object.entries(answers).map(([exerciseId, ofExercise]) => [
      exerciseId,
      ofExercise.map((answer) => ({
        attachments: writeAttachments(answer.attachments),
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

/** Keeps an answer to an exercise of a chapter on the device. The chapter's id stands as its activity id. */
export const saveChapterAnswer =
  (answer: Answer): Deferred<void> =>
  (dispatch, getState) => {
    const { membershipId: memberId } = getState().user;
    dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, memberId }, at: getSchoolTime() });
  };

export const markChapterAnswerAsFinal =
  ({ activityId, exerciseId, questionId }: Question): Deferred<void> =>
  (dispatch, getState) => {
    const answer = { activityId, exerciseId, questionId, memberId: getState().user.membershipId };
    dispatch({ type: 'MARK_CHAPTER_ANSWER_AS_FINAL', answer, at: getSchoolTime() });
    dispatch(syncChapterAnswers());
  };

export const cleanPreviousChapterAnswer =
  ({ activityId, exerciseId, questionId }: Question): Deferred<void> =>
  (dispatch) => {
    const answer = { activityId, exerciseId, questionId };
    dispatch({ type: 'CLEAN_CHAPTER_ANSWER', answer, at: getSchoolTime() });
    dispatch(syncChapterAnswers());
  };
