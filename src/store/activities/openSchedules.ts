import { changeEntry } from '@/common/changes';
import type { AppAction } from '../actionTable';

/** For a draft whose homework has other ids in its classes than those that are made from its own. */
export interface OpenSchedule {
  /** By class: where one was deleted, the next has another. Older versions made them by chance. */
  idsByClass: Record<string, string>;
}

/** By the id of the draft. */
export function openSchedules(state: Record<string, OpenSchedule> = {}, action: AppAction) {
  switch (action.type) {
    case 'SCHEDULE_CHANGED':
      return changeEntry(state, action.templateId, () => action.schedule);
    case 'ACTIVITY_DELETED':
      return changeEntry(state, action.homework.id, () => undefined);
    default:
      return state;
  }
}
