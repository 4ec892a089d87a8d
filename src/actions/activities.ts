import { platformUrl } from '@/common/constants';
import { RequestError } from '@/common/RequestError';
import { isTransientNetworkError } from '@/common/utils';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { completeActivity } from '@/model/activities/completeActivity';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { fields } from '@/model/adapters/readers';
import type { User } from '@/model/models/User';
import type { Activity, ActivityDraft, KeptActivity } from '@/model/records/activity';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';
import { ask, tell } from './ask';
import { requireInterval } from './selectedInterval';

type Token = User['token'];

/** Keeps an activity on the device until `sync` has brought it to the service. */
export const saveInState =
  (activity: Activity | ActivityDraft): Deferred<AppAction> =>
  (dispatch, getState) => {
    const createdAt = activity.createdAt ?? new Date();
    const homework: KeptActivity = { ...completeActivity(activity), createdAt, status: 'NEEDS_SYNC' };
    return dispatch({ type: 'ACTIVITY_SAVED', homework, params: requireInterval(getState()) });
  };

export const removeFromState =
  (homework: Activity): Deferred<AppAction> =>
  (dispatch, getState) =>
    dispatch({ type: 'ACTIVITY_DELETED', homework, params: requireInterval(getState()) });

const readSynced = (activities: unknown) =>
  activitiesAdapter.fromRemote({ activities }).map((activity): KeptActivity => ({ ...activity, status: 'SYNCED' }));

/** Creates or replaces activities at the service, each by its id. */
export const upsertRemote =
  (token: Token, activities: Activity[]): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch, getState) => {
    if (activities.length === 0) return [];
    try {
      const params = requireInterval(getState());
      const heldAtRequest = getState().homeworks;
      const body = activitiesAdapter.toRemote(activities);
      const homeworks = readSynced(
        await ask({ token }, `${platformUrl}/activities/bulk-upsert`, { method: 'PUT', body }),
      );
      dispatch({ type: 'ACTIVITIES_UPSERT_SUCCESS', homeworks, heldAtRequest, params });
      return homeworks;
    } catch (error) {
      dispatch({ type: 'ACTIVITIES_UPSERT_FAILED', error });
      throw error;
    }
  };

export const upsertOneRemote =
  (activity: Activity): Deferred<Promise<KeptActivity | undefined>> =>
  async (dispatch, getState) => {
    const [stored] = await dispatch(upsertRemote(getState().user.token, [activity]));
    return stored;
  };

export const fetchRemote =
  (token: Token): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch) => {
    try {
      const reply = await ask({ token }, `${platformUrl}/activities/all-i-have-access`);
      const homeworks = fields(reply)('results', readSynced);
      dispatch({ type: 'ACTIVITIES_FETCH_REMOTE_SUCCESS', homeworks });
      return homeworks;
    } catch (error) {
      dispatch({ type: 'ACTIVITIES_FETCH_REMOTE_FAILED', error });
      throw error;
    }
  };

/** Sends what only the device has, then fetches all, whatever became of the first. */
export const sync = (): Deferred<Promise<KeptActivity[]>> => async (dispatch, getState) => {
  const { homeworks, user } = getState();
  const waiting = Object.values(homeworks).filter(({ status }) => status === 'NEEDS_SYNC');
  try {
    return await dispatch(upsertRemote(user.token, waiting));
  } finally {
    await dispatch(fetchRemote(user.token));
  }
};

export const saveHomework =
  (activity: Activity | ActivityDraft): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch) => {
    dispatch(saveInState(activity));
    try {
      return await dispatch(sync());
    } catch (error) {
      if (error instanceof RequestError) dispatch(triggerNotification('Erro ao salvar a atividade', 'error'));
      else if (isTransientNetworkError(error)) dispatch(triggerNotification('Sem conexão à Internet', 'info'));
      throw error;
    }
  };

export const updateHomework = (activity: Activity, changes: Partial<Activity>) =>
  saveHomework({ ...activity, ...changes });

/** An activity that the service does not have counts as deleted. */
export const deleteRemote =
  (token: Token, { id }: Pick<Activity, 'id'>): Deferred<Promise<void>> =>
  async () => {
    try {
      await tell({ token }, platformUrl + path`/homeworks/${id}`, { method: 'DELETE' });
    } catch (error) {
      if (readRefusal(error).status !== 404) throw error;
    }
  };

export const deleteHomework =
  (activity: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    await dispatch(deleteRemote(getState().user.token, activity));
    dispatch(removeFromState(activity));
  };
