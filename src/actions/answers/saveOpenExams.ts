import { difference } from 'es-toolkit';
import { getWaitingAnswers } from '@/data/selectors/activityAnswers';
import { getExamIds } from '@/data/selectors/myExams';
import type { Deferred } from '@/store/deferredActions';
import { sendAnswers } from './sendAnswers';

/** Sends the answers to exams that wait, not as final: the student may go on at another device. */
export const saveOpenExams = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const openIds = difference([...getExamIds(state)], state.activityStatus);
  const waitingIds = openIds.filter((id) => getWaitingAnswers(state, id).length > 0);
  await Promise.all(waitingIds.map((id) => dispatch(sendAnswers(id))));
};
