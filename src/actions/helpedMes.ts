import { differenceBy, unionBy } from 'es-toolkit';
import { platformUrl } from '@/common/addresses';
import { logError } from '@/common/reports/log';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { helpedMesAdapter } from '@/model/adapters/helpedMesAdapter';
import { listOf } from '@/model/adapters/readers';
import type { HelpedMe } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { ask, jsonType, tell } from './ask';

const readMarks = listOf(helpedMesAdapter.fromRemote);

const idOf = ({ id }: HelpedMe) => id;
const getMarks = ({ helpedMes }: AppState, homeworkId: string) =>
  Object.values(helpedMes[homeworkId] ?? {}).flatMap((ofExercise) => Object.values(ofExercise).flat());

export const fetchHelpedMes =
  (homeworkId: string): Deferred<Promise<HelpedMe[]>> =>
  async (dispatch, getState) => {
    const atRequest = getMarks(getState(), homeworkId);
    try {
      const reply = await ask(getState().user, platformUrl + path`/homeworks/${homeworkId}/helped-mes`);
      const now = getMarks(getState(), homeworkId);
      // Whatever was marked as helpful, or unmarked, while the request ran is newer than the reply.
      const added = differenceBy(now, atRequest, idOf);
      const removed = differenceBy(atRequest, now, idOf);
      const helpedMes = differenceBy(unionBy(readMarks(reply), added, idOf), removed, idOf);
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
      const isThere = readRefusal(error).status === 409;
      dispatch(isThere ? { type: 'HELPED_ME_ALREADY_EXISTS' } : { type: 'CREATE_HELPED_ME_FAILED', error });
      // A request that failed may have set the mark all the same: unless the app knows it, nobody could take it back.
      await dispatch(fetchHelpedMes(homeworkId)).catch(logError);
      if (!isThere) throw error;
      return undefined;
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
      await tell(user, platformUrl + path`/helped-mes/${helpedMe.id}`, { method: 'DELETE', headers: jsonType });
      dispatch({ type: 'DELETE_HELPED_ME_SUCCESS', helpedMe });
    } catch (error) {
      const isGone = readRefusal(error).status === 404;
      dispatch(isGone ? { type: 'DELETE_HELPED_ME_NOT_FOUND', helpedMe } : { type: 'DELETE_HELPED_ME_FAILED', error });
      if (isGone) return;
      // The school may have taken the mark back, and only its reply be lost.
      await dispatch(fetchHelpedMes(homeworkId)).catch(logError);
      throw error;
    }
  };
