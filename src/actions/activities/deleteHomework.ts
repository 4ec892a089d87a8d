import { tell } from '@/actions/ask';
import { requireInterval } from '@/actions/selectedInterval';
import { forgetIfOver, markDeleted } from '@/actions/writes/writeInOrder';
import { platformUrl } from '@/common/addresses';
import { renewActivityReports } from '@/data/graphql/renewActivityReports';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { activitiesRequestQueue } from '@/data/network/requestQueue';
import { findListedActivity } from '@/data/selectors/listedActivity';
import type { User } from '@/model/models/User';
import type { Activity } from '@/model/records/activity';
import { isWaiting } from '@/store/activities/homeworks';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { isQuiet } from '@/store/writes/writes';
import { fetchRemote, removeFromState } from './activities';

/** An activity that the service does not have counts as deleted. */
async function deleteRemote({ token }: User, id: string) {
  try {
    await tell({ token }, platformUrl + path`/homeworks/${id}`, { method: 'DELETE' });
  } catch (error) {
    if (readRefusal(error).status !== 404) throw error;
  }
}

/** After a save under way, which would bring it back. */
export const deleteHomework =
  (activity: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      await activitiesRequestQueue(async () => {
        if (activity.isDraft) await dispatch(refuseWhatWasGiven(activity));
        await deleteRemote(getState().user, activity.id);
      });
    } catch (error) {
      dispatch({ type: 'ACTIVITY_DELETION_FAILURE', activityId: activity.id });
      throw error;
    }
    dispatch(markDeleted(activity.id));
    dispatch(removeFromState(activity));
    renewActivityReports();
  };

/** From another device a class may have got what is still a draft here, and its students may have answered. */
const refuseWhatWasGiven =
  ({ id }: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const heldAtRequest = getState().homeworks;
    const found = await dispatch(fetchRemote(getState().user.token));
    const given = found.find((one) => one.id === id && !one.isDraft);
    if (!given) return;
    const params = requireInterval(getState());
    dispatch({ type: 'ACTIVITIES_UPSERT_SUCCESS', homeworks: [given], heldAtRequest, params });
    throw new Error('A class has got this draft');
  };

/** A save that was given up may have brought a deleted activity back. Its teacher may write on in it. */
export const deleteReturned = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  for (const id of Object.keys(getState().writes).filter((id) => mustGo(getState(), id))) {
    await activitiesRequestQueue(async () => mustGo(getState(), id) && deleteRemote(getState().user, id));
    if (!mustGo(getState(), id)) continue;
    dispatch(forgetIfOver(id));
    const returned = getState().homeworks[id] ?? findListedActivity(getState(), id);
    if (returned) dispatch(removeFromState(returned));
  }
};

function mustGo({ homeworks, writes }: AppState, id: string): boolean {
  const held = homeworks[id];
  return writes[id]?.isDeleted === true && isQuiet(writes[id]) && !(held && isWaiting(held));
}
