import { platformUrl } from '@/common/constants';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { helpedMesAdapter } from '@/model/adapters/helpedMesAdapter';
import { listOf } from '@/model/adapters/readers';
import type { HelpedMe } from '@/model/records/answer';
import type { Deferred } from '@/store/deferredActions';
import { ask, tell } from './ask';

const readMarks = listOf(helpedMesAdapter.fromRemote);

export const fetchHelpedMes =
  (homeworkId: string): Deferred<Promise<HelpedMe[]>> =>
  async (dispatch, getState) => {
    try {
      const reply = await ask(getState().user, platformUrl + path`/homeworks/${homeworkId}/helped-mes`);
      const helpedMes = readMarks(reply);
      dispatch({ type: 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS', helpedMes, homeworkId });
      return helpedMes;
    } catch (error) {
      dispatch({ type: 'HELPED_MES_FOR_HOMEWORK_FETCH_FAILED', error });
      throw error;
    }
  };

/** Marks the chapter card that helped with an exercise. */
export const createHelpedMe =
  (homeworkId: string, exerciseId: string, cardId: string): Deferred<Promise<unknown>> =>
  async (dispatch, getState) => {
    try {
      const body = { homework_id: homeworkId, card_id: cardId, exercise_id: exerciseId };
      const reply = await ask(getState().user, `${platformUrl}/helped-mes`, { method: 'POST', body });
      dispatch({ type: 'CREATE_HELPED_ME_SUCCESS', helpedMe: helpedMesAdapter.fromRemote(reply) });
      return reply;
    } catch (error) {
      if (readRefusal(error).status === 409) {
        dispatch({ type: 'HELPED_ME_ALREADY_EXISTS' });
        return undefined;
      }
      dispatch({ type: 'CREATE_HELPED_ME_FAILED', error });
      throw error;
    }
  };

export const deleteHelpedMe =
  (homeworkId: string, exerciseId: string, cardId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { helpedMes, user } = getState();
    const marks = helpedMes[homeworkId]?.[exerciseId]?.[cardId];
    const helpedMe = marks?.find(({ memberId }) => memberId === user.membershipId);
    if (!helpedMe) {
      dispatch({ type: 'HELPED_ME_SHOULD_NOT_EXIST' });
      return;
    }
    try {
      await tell(user, platformUrl + path`/helped-mes/${helpedMe.id}`, { method: 'DELETE' });
      dispatch({ type: 'DELETE_HELPED_ME_SUCCESS', helpedMe });
    } catch (error) {
      const isGone = readRefusal(error).status === 404;
      dispatch(isGone ? { type: 'DELETE_HELPED_ME_NOT_FOUND', helpedMe } : { type: 'DELETE_HELPED_ME_FAILED', error });
      if (!isGone) throw error;
    }
  };
