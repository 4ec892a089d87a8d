import { groupBy, omit, pick } from 'es-toolkit';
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

export const isSameFeedback = (one: FeedbackCore, other: FeedbackCore) =>
  one.homeworkId === other.homeworkId &&
  String(one.exerciseId) === String(other.exerciseId) &&
  (one.questionId ?? null) === (other.questionId ?? null) &&
  one.studentId === other.studentId;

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

    case 'FEEDBACK_FETCH_SUCCESS':
      return reuseEqual(
        state,
        action.feedbacks.reduce((next, found) => put(next, choose(findFeedback(next, found), found, action)), state),
      );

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

const remove = (state: Feedbacks, feedback: FeedbackCore): Feedbacks =>
  changeEntry(state, feedback.homeworkId, (list = []) => {
    const others = list.filter((held) => !isSameFeedback(held, feedback));
    return others.length > 0 ? others : undefined;
  });

export const findFeedback = (state: Feedbacks, feedback: FeedbackCore) =>
  state[feedback.homeworkId]?.find((held) => isSameFeedback(held, feedback));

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
