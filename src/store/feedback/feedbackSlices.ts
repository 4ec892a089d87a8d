import { groupBy, mapValues, omit, pick } from 'es-toolkit';
import { changeEntry, changeItems, reuseEqual } from '@/common/changes';
import { meetCorrection, writeCorrection } from '@/model/answers/correctionDrafts';
import { type CorrectedAnswer, findCorrection, getAnswerName } from '@/model/answers/correctionSteps';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { AppAction } from '../actionTable';

type Feedbacks = Record<string, ExerciseAnswerFeedback[]>;

export interface GradedAnswer extends CorrectedAnswer {
  homeworkId: string;
}

/** Whether two corrections in one activity are for the same answer. */
export const isSameFeedback = (one: CorrectedAnswer, other: CorrectedAnswer) =>
  getAnswerName(one) === getAnswerName(other);

/** Grades and comments, keyed by activity: those that a teacher gives, or those that a student received. */
function homeworkFeedbacks(state: Feedbacks = {}, action: AppAction): Feedbacks {
  switch (action.type) {
    case 'NEW_HOMEWORK_FEEDBACK': {
      const { homeworkId, ...written } = action.feedbackCore;
      const feedback = writeCorrection(homeworkId, findFeedback(state, action.feedbackCore), written);
      return changeEntry(state, homeworkId, (list = []) =>
        feedback ? putAll(list, [feedback]) : fillOrDrop(list.filter((held) => !isSameFeedback(held, written))),
      );
    }

    case 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST':
      return changeEntry(
        state,
        action.homeworkId,
        (list) => list && changeItems(list, (one) => (one.needsSync ? { ...one, isSyncing: true } : one)),
      );

    case 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS': {
      const settle = (held: ExerciseAnswerFeedback) =>
        meetCorrection(held, findCorrection(action.feedbacks, held) ?? null, true) ?? [];
      return changeEntry(state, action.homeworkId, (list = []) => fillOrDrop(list.flatMap(settle)));
    }

    case 'FEEDBACK_FETCH_SUCCESS': {
      const chosen = action.feedbacks.flatMap((found) => meetCorrection(findFeedback(state, found), found) ?? []);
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

/** A changed correction keeps its place in the list, a new one goes to the end. */
const putAll = (list: ExerciseAnswerFeedback[], feedbacks: ExerciseAnswerFeedback[]) =>
  Array.from(new Map([...list, ...feedbacks].map((feedback) => [getAnswerName(feedback), feedback])).values());

const fillOrDrop = (list: ExerciseAnswerFeedback[]) => (list.length > 0 ? list : undefined);

export const findFeedback = (state: Feedbacks, answer: GradedAnswer) => {
  const feedbacks = state[answer.homeworkId];
  return feedbacks && findCorrection(feedbacks, answer);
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
