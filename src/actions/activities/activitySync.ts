import { union } from 'es-toolkit';
import { getIntervalOrYear } from '@/actions/selectedInterval';
import type { SyncOptions } from '@/actions/writes/repeatUnsent';
import { forgetIfOver } from '@/actions/writes/writeInOrder';
import { RequestError } from '@/common/RequestError';
import { logError } from '@/common/reports/log';
import { isTransientNetworkError } from '@/common/utils';
import { findShownActivity } from '@/data/selectors/listedActivity';
import { printOfActivity, printOfTask } from '@/model/activities/printOfActivity';
import type { Activity, ActivityDraft, KeptActivity } from '@/model/records/activity';
import { judge } from '@/model/writes/trace';
import { uuid } from '@/platform/random';
import { isWaiting } from '@/store/activities/homeworks';
import type { OpenSchedule } from '@/store/activities/openSchedules';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';
import { isQuiet, maySend } from '@/store/writes/writes';
import { fetchRemote, keep, removeFromState, saveInState, upsert } from './activities';
import { isInHand } from './activitiesInHand';
import { deleteHomework } from './deleteHomework';

/** What the app does by itself leaves alone what somebody has in hand. */
const getWaiting = ({ homeworks }: AppState, { isResumed }: SyncOptions = {}) =>
  Object.values(homeworks).filter((one) => isWaiting(one) && !(isResumed && isInHand(one.id)));

export const sync = (): Deferred<Promise<KeptActivity[]>> => async (dispatch) => {
  const { saved, failures } = await dispatch(syncAll());
  for (const failure of failures.values()) throw failure;
  return saved;
};

/** Sends what only the device has, then fetches all, whatever became of the first. */
const syncAll = (): Deferred<Promise<Outcome>> => async (dispatch, getState) => {
  const hasWaiting = getWaiting(getState()).length > 0;
  const outcome = await dispatch(sendWaiting());
  const fetched = dispatch(fetchRemote(getState().user.token));
  // What was saved is saved, whether or not the list can be read.
  await (hasWaiting ? fetched.catch(() => undefined) : fetched);
  return outcome;
};

/** What the app does by itself while something waits. */
export const resumeSync = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const { openSchedules } = getState();
  const isOpen = getWaiting(getState()).length > 0 || Object.keys(openSchedules).length > 0;
  if (isOpen) await dispatch(sendWaiting({ isResumed: true }));
};

interface Outcome {
  saved: KeptActivity[];
  /** By activity id. */
  failures: Map<string, unknown>;
}

/** One by one: what the school refuses holds up no other. */
const sendWaiting =
  (options: SyncOptions = {}): Deferred<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const { isResumed = false } = options;
    const outcome: Outcome = { saved: [], failures: new Map() };
    const { openSchedules, user } = getState();
    const mayBeThere = ({ id, trace }: KeptActivity) =>
      Boolean(trace?.sent || trace?.known.length) || id in openSchedules;
    const toCompare = getWaiting(getState(), options).filter((held) => isResumed || mayBeThere(held));
    let newIds = new Map<string, string>();
    if (toCompare.length > 0 || (isResumed && Object.keys(openSchedules).length > 0)) {
      try {
        const atRequest = getState();
        newIds = dispatch(compare(await dispatch(fetchRemote(user.token)), atRequest, options));
      } catch (error) {
        for (const { id } of toCompare) outcome.failures.set(id, error);
      }
    }
    for (const { id } of getWaiting(getState(), options)) {
      if (outcome.failures.has(id)) continue;
      try {
        const params = { syllabusInterval: getIntervalOrYear(getState()) };
        const choose = (state: AppState) =>
          getWaiting(state).filter((one) => one.id === id && maySend(one, state.writes[id]));
        outcome.saved.push(...(await dispatch(upsert({ token: user.token, params, choose }))));
      } catch (error) {
        dispatch({ type: 'ACTIVITIES_UPSERT_FAILED', error });
        outcome.failures.set(id, error);
      }
    }
    for (const [id, newId] of newIds) {
      if (outcome.failures.has(newId)) outcome.failures.set(id, outcome.failures.get(newId));
    }
    return outcome;
  };

/**
 * Settles what waits where the school shows it already, or something newer. What changed since then it can't know. Tells
 * the new ids of what had to leave its place, by the old ones.
 */
const compare =
  (found: KeptActivity[], atRequest: AppState, options: SyncOptions): Deferred<Map<string, string>> =>
  (dispatch, getState) => {
    const newIds = new Map<string, string>();
    const { openSchedules } = getState();
    const wasQuiet = (id: string) => isQuiet(atRequest.writes[id]);
    const params = { syllabusInterval: getIntervalOrYear(getState()) };
    const waiting = getWaiting(getState(), options).filter((held) => held === atRequest.homeworks[held.id]);
    const places = waiting.map(({ id }) => id);
    for (const held of waiting) {
      const theirs = found.find(({ id }) => id === held.id);
      const isOver = wasQuiet(held.id);
      const whose = judgeActivity(held, theirs, { isOver, mayBeGiven: held.id in openSchedules && !isOver });
      if (whose === 'ours') continue;
      if (whose === 'both') {
        const newId = uuid();
        newIds.set(held.id, newId);
        dispatch(keep({ activity: { ...held, id: newId }, params }));
      }
      const heldAtRequest = getState().homeworks;
      if (theirs) dispatch({ type: 'ACTIVITIES_UPSERT_SUCCESS', homeworks: [theirs], heldAtRequest, params });
      else dispatch({ type: 'ACTIVITY_DELETED', homework: held, params });
    }
    for (const [templateId, schedule] of Object.entries(openSchedules)) {
      if (schedule !== atRequest.openSchedules[templateId] || isInHand(templateId)) continue;
      const ids = [templateId, ...Object.values(schedule.idsByClass)];
      // The list shows now what became of it.
      if (ids.every(wasQuiet)) {
        dispatch({ type: 'SCHEDULE_CHANGED', templateId });
        const replaced = findReplaced(found, templateId, schedule);
        const isWritten = getWaiting(getState()).some(({ id }) => id === templateId);
        if (replaced && !isWritten) dispatch(deleteHomework(replaced)).catch(logError);
      }
      places.push(...ids);
    }
    const open = new Set(getWaiting(getState()).map(({ id }) => id));
    for (const place of places) if (!open.has(place)) dispatch(forgetIfOver(place));
    return newIds;
  };

/** A draft that went to no class after all, and that its teacher has kept anew since, just as it was seen then. */
function findReplaced(found: KeptActivity[], templateId: string, { known, replacedBy }: OpenSchedule) {
  const isThere = found.some(({ id }) => id === replacedBy);
  const older = found.find(({ id, isDraft }) => id === templateId && isDraft);
  return isThere && older && known.includes(printOfActivity(older)) ? older : undefined;
}

interface Circumstances {
  /** Nothing that was sent before can arrive any more. */
  isOver: boolean;
  /** It was sent to a class, and may yet arrive there. */
  mayBeGiven: boolean;
}

/** No draft goes over what a class has got, nor over what another device wrote: then it takes an id of its own. */
function judgeActivity(held: KeptActivity, theirs: KeptActivity | undefined, { isOver, mayBeGiven }: Circumstances) {
  const isGiven = theirs?.isDraft === false;
  if (held.isDraft && (isGiven || mayBeGiven)) {
    return isGiven && printOfTask(theirs) === printOfTask(held) ? 'theirs' : 'both';
  }
  if (!theirs) return 'ours';
  const print = printOfActivity(theirs);
  if (print === printOfActivity(held)) return isOver && held.trace?.sent ? 'theirs' : 'ours';
  return judge(held, { print, isOtherText: held.isDraft });
}

/**
 * What the school has in place of an activity that the device keeps, where its teacher has not seen it: the homework of a
 * class, or a draft that another device wrote.
 */
export const findUnseen =
  (id: string): Deferred<Promise<KeptActivity | undefined>> =>
  async (dispatch, getState) => {
    const held = findShownActivity(getState(), id);
    // What the school has confirmed carries no trace. A class may have got it since, all the same.
    const known = held ? (held.trace?.known ?? [printOfActivity(held)]) : [];
    if (known.length === 0) return undefined;
    const theirs = (await dispatch(fetchRemote(getState().user.token))).find((one) => one.id === id);
    return theirs?.isDraft && known.includes(printOfActivity(theirs)) ? undefined : theirs;
  };

export const saveHomework =
  (activity: Activity | ActivityDraft): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch, getState) => {
    const { homeworks, openSchedules } = getState();
    // A class may have got it, though no confirmation came.
    const isTaken = activity.isDraft === true && activity.id in openSchedules;
    const draft = isTaken ? { ...activity, id: uuid() } : activity;
    dispatch(saveInState(draft));
    const older = homeworks[activity.id];
    if (isTaken) {
      const open = openSchedules[activity.id];
      const known = union(open?.known ?? [], older?.trace?.known ?? []);
      const schedule = { idsByClass: {}, ...open, known, replacedBy: draft.id };
      dispatch({ type: 'SCHEDULE_CHANGED', templateId: activity.id, schedule });
      if (older && isWaiting(older)) dispatch(removeFromState(older));
    }

    const { failures, saved } = await dispatch(syncAll());
    if (!failures.has(draft.id)) return saved;
    const error = failures.get(draft.id);
    if (error instanceof RequestError) dispatch(triggerNotification('Erro ao salvar a atividade', 'error'));
    else if (isTransientNetworkError(error)) dispatch(triggerNotification('Sem conexão à Internet', 'info'));
    throw error;
  };

export const updateHomework = (activity: Activity, changes: Partial<Activity>) =>
  saveHomework({ ...activity, ...changes });
