import { groupBy } from 'es-toolkit';
import { finishActivity } from '@/actions/exams';
import { isTransientNetworkError } from '@/common/utils';
import { readRefusal } from '@/data/network/readRefusal';
import { getExamIds } from '@/data/selectors/myExams';
import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import { printOfAnswer } from '@/model/answers/isSameAsSent';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { Deferred } from '@/store/deferredActions';
import { loadActivityAnswers } from './activityAnswersLoad';
import { writeInOrder } from './writeInOrder';

interface HandIn {
  activityId: string;
  /** As they are sent. */
  answers: AnswersByExerciseId<ActivityAnswer>;
  /** The time of an exam ran out. */
  isForced: boolean;
  send(): Promise<unknown>;
}

/** Sends the final answers, then the finish, and fails unless both have arrived. Tells whether they stand for good. */
export const handIn =
  ({ activityId, answers, isForced, send }: HandIn): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    let isForGood: boolean;
    try {
      isForGood = await dispatch(writeInOrder(activityId, send));
    } catch (error) {
      // The last attempt did arrive, if the school has these very answers.
      if (isAlreadyDelivered(error) && (await dispatch(isHeld(activityId, answers)))) return true;
      throw error;
    }
    await dispatch(finish(activityId, isForced));
    // Of an exam the service takes no answers after the finish, of a homework it does.
    return isForGood || getExamIds(getState()).has(activityId);
  };

const isHeld =
  (activityId: string, answers: HandIn['answers']): Deferred<Promise<boolean>> =>
  async (dispatch) => {
    const found = await dispatch(loadActivityAnswers([activityId])).catch(() => []);
    const held = groupBy(found, ({ exerciseId }) => exerciseId);
    return Object.values(answers)
      .flat()
      .every((answer) => {
        const one = held[answer.exerciseId]?.find(({ questionId }) => questionId === answer.questionId);
        return one && printOfAnswer(one) === printOfAnswer({ ...answer, isFinal: true });
      });
  };

const finish =
  (activityId: string, isForced: boolean, attemptsLeft = 2): Deferred<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(finishActivity(activityId, isForced));
    } catch (error) {
      if (isAlreadyDelivered(error)) return;
      if (attemptsLeft === 0 || !isTransientNetworkError(error)) throw error;
      await dispatch(finish(activityId, isForced, attemptsLeft - 1));
    }
  };

const isAlreadyDelivered = (error: unknown) => readRefusal(error).errorMessage === 'exam already delivered';
