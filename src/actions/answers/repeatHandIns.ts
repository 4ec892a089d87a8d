import { groupBy } from 'es-toolkit';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { isQuiet } from '@/store/writes/writes';
import { loadActivityAnswers } from './activityAnswersLoad';
import { sendAnswers } from './sendAnswers';
import { forgetIfOver } from './writeInOrder';

/** Accepted by the school, which may not hold it for good. */
const getOpen = (state: AppState, activityId: string) =>
  Object.values(getMyActivityAnswers(state, { activityId }))
    .flat()
    .filter(({ isFinal, needsSync, trace }) => needsSync && (isFinal || trace?.sent === 'accepted'));

/** Sends again what a lost request has undone since it was accepted. Nobody else does, once the activity is closed. */
export const repeatHandIns = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const { writes } = getState();
  const ids = Object.keys(writes).filter((id) => isQuiet(writes[id]) && getOpen(getState(), id).length > 0);
  if (ids.length === 0) return;
  const found = await dispatch(loadActivityAnswers(ids));
  await Promise.all(ids.map((id) => dispatch(repeatOne(id, found))));
};

const repeatOne =
  (activityId: string, found: ActivityAnswer[]): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const undone = getOpen(getState(), activityId);
    if (undone.length === 0) {
      dispatch(forgetIfOver(activityId));
      return;
    }
    // The other answers go as the school has them: what was changed since waits for its own hand-in.
    const isUndone = (answer: ActivityAnswer) =>
      undone.some(({ exerciseId, questionId }) => answer.exerciseId === exerciseId && answer.questionId === questionId);
    const others = found.filter((answer) => answer.activityId === activityId && !isUndone(answer));
    const answers = groupBy([...others, ...undone], ({ exerciseId }) => exerciseId);
    await dispatch(sendAnswers(activityId, { choose: () => answers }));
  };
