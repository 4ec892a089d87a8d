import { groupBy, mapValues, omit, pick } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { changeEntry, changeItems, reuseEqual } from '@/common/changes';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import {
  changeWithBefore,
  meet,
  printOf,
  type RecordKind,
  traceAccepted,
  traceSent,
  writeOver,
} from '@/model/writes/trace';
import type { ActionOf, AppAction } from '../actionTable';
import type { FeedbackCore } from './feedbackActions';

type Feedbacks = Record<string, ExerciseAnswerFeedback[]>;

/** The corrections of an activity go in one request. */
export const getFeedbackPlace = (homeworkId: string) => `${homeworkId}/feedback`;

/** One student's answer to one question. */
export type GradedAnswer = Pick<ExerciseAnswerFeedback, 'homeworkId' | 'exerciseId' | 'questionId' | 'studentId'>;

export const getAnswerName = ({ homeworkId, studentId, exerciseId, questionId }: GradedAnswer) =>
  [homeworkId, studentId, exerciseId, questionId].join('/');

export const isSameFeedback = (one: GradedAnswer, other: GradedAnswer) => getAnswerName(one) === getAnswerName(other);

/** Grades and comments by activity: those that a teacher gives, or those that a student received. */
function homeworkFeedbacks(state: Feedbacks = {}, action: AppAction): Feedbacks {
  switch (action.type) {
    case 'NEW_HOMEWORK_FEEDBACK': {
      const given = { ...action.feedbackCore, needsSync: true, isSyncing: false, published: false };
      const held = findFeedback(state, given);
      const feedback = writeOver(held, given, kind, action.at);
      return feedback ? put(state, feedback) : remove(state, given);
    }

    case 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST':
      return changeSent(state, action, (feedback) => ({
        ...feedback,
        isSyncing: true,
        trace: traceSent(feedback, printOfFeedback(feedback)),
      }));

    case 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS':
      // What the teacher changed meanwhile is no longer syncing: it goes with the next submission.
      return changeSent(state, action, (feedback) =>
        changeWithBefore(feedback, (one) => (one.isSyncing ? settle(one, action) : one)),
      );

    case 'FEEDBACK_FETCH_SUCCESS': {
      const chosen = action.feedbacks.map((found) => choose(findFeedback(state, found), found, action));
      const changed = mapValues(
        groupBy(chosen, ({ homeworkId }) => homeworkId),
        (feedbacks, homeworkId) => putAll(state[homeworkId] ?? [], feedbacks),
      );
      return reuseEqual(state, { ...state, ...changed });
    }

    case 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS':
    case 'STUDENT_ACTIVITIES_FOUND': {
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
  changeEntry(state, feedback.homeworkId, (list = []) => putAll(list, [feedback]));

/** Each in its old place, the new ones at the end. */
const putAll = (list: ExerciseAnswerFeedback[], feedbacks: ExerciseAnswerFeedback[]) =>
  Array.from(new Map([...list, ...feedbacks].map((feedback) => [getAnswerName(feedback), feedback])).values());

const remove = (state: Feedbacks, feedback: FeedbackCore): Feedbacks =>
  changeEntry(state, feedback.homeworkId, (list = []) => {
    const others = list.filter((held) => !isSameFeedback(held, feedback));
    return others.length > 0 ? others : undefined;
  });

/** A class has thousands, and all are looked for at once. */
const indexByAnswer = weakMapMemoize(
  (feedbacks: ExerciseAnswerFeedback[]) => new Map(feedbacks.map((feedback) => [getAnswerName(feedback), feedback])),
);

export const findFeedback = (state: Feedbacks, answer: GradedAnswer) => {
  const feedbacks = state[answer.homeworkId];
  return feedbacks && indexByAnswer(feedbacks).get(getAnswerName(answer));
};

const printOfFeedback = ({ comment, grade }: Partial<FeedbackCore>) => printOf([comment || null, grade || null]);
const kind: RecordKind<ExerciseAnswerFeedback> = {
  print: printOfFeedback,
  printContent: printOfFeedback,
  text: 'comment',
  choices: ['grade'],
  getRecordedAt: ({ updatedAt }) => (updatedAt ? new Date(updatedAt) : null),
};

const settle = (
  feedback: ExerciseAnswerFeedback,
  { isForGood, publish }: ActionOf<'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS'>,
): ExerciseAnswerFeedback =>
  isForGood
    ? { ...omit(feedback, ['trace']), published: publish, isSyncing: false, needsSync: false }
    : { ...feedback, isSyncing: false, trace: traceAccepted(feedback) };

/** What the teacher has not saved yet stays whatever comes, and what was sent until the school surely shows it. */
function choose(
  held: ExerciseAnswerFeedback | undefined,
  found: ExerciseAnswerFeedback,
  { isOver }: ActionOf<'FEEDBACK_FETCH_SUCCESS'>,
): ExerciseAnswerFeedback {
  if (!held?.needsSync) return found;
  const isAsSent = held.trace?.sent && printOfFeedback(found) === printOfFeedback(held);
  return isAsSent && (isOver || found.published) ? found : meet(held, found, kind);
}

const changeSent = (
  state: Feedbacks,
  submission: { homeworkId: string; homeworkFeedbacks: ExerciseAnswerFeedback[] },
  change: (feedback: ExerciseAnswerFeedback) => ExerciseAnswerFeedback,
) => {
  const sent = new Set(submission.homeworkFeedbacks.map(getAnswerName));
  const isSent = (feedback: ExerciseAnswerFeedback) => !feedback.published && sent.has(getAnswerName(feedback));
  return changeEntry(
    state,
    submission.homeworkId,
    (list) => list && changeItems(list, (feedback) => (isSent(feedback) ? change(feedback) : feedback)),
  );
};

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
      if (action.isRepeat) return state;
      return { success: false, error: null, publishing: action.publish, saving: !action.publish };
    case 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS':
      if (action.isRepeat) return state;
      return { success: true, error: null };
    case 'HOMEWORK_FEEDBACK_SUBMIT_FAILED':
      return { success: false, error: action.error };
    default:
      return state;
  }
}

export const feedbackSlices = { homeworkFeedbacks, homeworkFeedbackSubmissionStatus };
