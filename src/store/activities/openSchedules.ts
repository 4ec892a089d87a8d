import { changeEntry } from '@/common/changes';
import type { AppAction } from '../actionTable';

/** What was sent to the classes without a confirmation yet. */
export interface OpenSchedule {
  /** Of the activities, by class: the next attempt must not give a class a second one. */
  idsByClass: Record<string, string>;
  /** Prints of the activities. */
  known: string[];
  /** Meanwhile the teacher has kept it as a draft with this id, since a class may have got the one from before. */
  replacedBy?: string;
}

/** By the id of the activity that the teacher prepared. */
export const openSchedules = (state: Record<string, OpenSchedule> = {}, action: AppAction) =>
  action.type === 'SCHEDULE_CHANGED' ? changeEntry(state, action.templateId, () => action.schedule) : state;
