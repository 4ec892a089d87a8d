import { changeEntry } from '@/common/changes';
import type { AppAction } from '../actionTable';

/** The ids of a draft's homework in its classes, where they aren't made from the draft's id. */
export interface OpenSchedule {
  /** Keyed by class. Homework given again after a deletion has a new id. Older versions of the app made random ids. */
  idsByClass: Record<string, string>;
}

/** Keyed by the id of the draft. */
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
