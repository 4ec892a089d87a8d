import { forgetIfOver, markDeleted } from '@/actions/writes/writeInOrder';
import { platformUrl } from '@/common/addresses';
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
import { removeFromState } from './activities';
import { tell } from './ask';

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
    await activitiesRequestQueue(() => deleteRemote(getState().user, activity.id));
    dispatch(markDeleted(activity.id));
    dispatch(removeFromState(activity));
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
