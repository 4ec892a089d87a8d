import { omit } from 'es-toolkit';
import { filterEntries, reuseEqual } from '@/common/changes';
import { keyById } from '@/common/keyById';
import type { KeptActivity } from '@/model/records/activity';
import type { AppAction } from '../actionTable';

type Homeworks = Record<string, KeptActivity>;

/** The teacher's activities, drafts included. One in "NEEDS_SYNC" exists nowhere else. */
export function homeworks(state: Homeworks = {}, action: AppAction): Homeworks {
  switch (action.type) {
    case 'ACTIVITY_SAVED':
      return { ...state, [action.homework.id]: action.homework };
    case 'ACTIVITY_ENDING_PREMATURELY_SUCCESS':
      return { ...state, [action.activity.id]: action.activity };
    case 'ACTIVITY_DELETED':
      return action.homework.id in state ? omit(state, [action.homework.id]) : state;
    case 'ACTIVITIES_UPSERT_SUCCESS': {
      const changedSince = filterEntries(state, (held, id) => isWaiting(held) && held !== action.heldAtRequest[id]);
      return reuseEqual(state, { ...state, ...keyById(action.homeworks), ...changedSince });
    }
    case 'ACTIVITIES_FETCH_REMOTE_SUCCESS':
      return reuseEqual(state, { ...keyById(action.homeworks), ...filterEntries(state, isWaiting) });
    default:
      return state;
  }
}

const isWaiting = ({ status }: KeptActivity) => status === 'NEEDS_SYNC';

type EndStatus = 'pending' | 'success' | 'error';

/** How the early end of each activity went. */
export function homeworksEndStatus(state: Record<string, EndStatus> = {}, action: AppAction) {
  const put = (id: string, status: EndStatus) => ({ ...state, [id]: status });
  switch (action.type) {
    case 'ACTIVITY_ENDING_PREMATURELY_REQUESTED':
      return put(action.homework.id, 'pending');
    case 'ACTIVITY_ENDING_PREMATURELY_SUCCESS':
      return put(action.activity.id, 'success');
    case 'ACTIVITY_ENDING_PREMATURELY_FAILURE':
      return put(action.homework.id, 'error');
    default:
      return state;
  }
}
