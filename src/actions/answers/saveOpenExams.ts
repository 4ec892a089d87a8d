import { difference } from 'es-toolkit';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getExamIds } from '@/data/selectors/myExams';
import { isWaiting } from '@/model/answers/givenAnswers';
import type { Deferred } from '@/store/deferredActions';
import { sendAnswers } from './sendAnswers';

/** Sends the answers to exams that wait, not as final: the student may go on at another device. */
export const saveOpenExams = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const openIds = difference([...getExamIds(getState())], getState().activityStatus);
  await Promise.all(openIds.map((id) => dispatch(saveExam(id))));
};

const saveExam =
  (activityId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const answers = getMyActivityAnswers(getState(), { activityId });
    if (!Object.values(answers).flat().some(isWaiting)) return;
    await dispatch(sendAnswers(activityId));
  };
