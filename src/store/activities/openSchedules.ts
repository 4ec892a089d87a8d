import { changeEntries, changeEntry } from '@/common/changes';
import { getIdInClass } from '@/model/activities/classHomework';
import type { AppAction } from '../actionTable';

/** What was sent to the classes of a draft that is still there. */
export interface OpenSchedule {
  /** Of the activities, by class. Older versions made them by chance, and gave one class the id of the draft. */
  idsByClass: Record<string, string>;
  /** Prints of the activities, until no request can bring them any more. */
  known: string[];
}

type OpenSchedules = Record<string, OpenSchedule>;

/** By the id of the draft. */
export function openSchedules(state: OpenSchedules = {}, action: AppAction): OpenSchedules {
  switch (action.type) {
    case 'SCHEDULE_CHANGED':
      return changeEntry(state, action.templateId, () => action.schedule);
    case 'ACTIVITY_DELETED': {
      const { id, studentGroupId } = action.homework;
      const others = changeEntry<OpenSchedule>(state, id, () => undefined);
      // Students' devices keep their answers to the one that is gone: the next one is another.
      const renew = (one: string) => (one === id ? getIdInClass(id, studentGroupId ?? '') : one);
      return changeEntries(others, (schedule) => {
        const idsByClass = changeEntries(schedule.idsByClass, renew);
        return idsByClass === schedule.idsByClass ? schedule : { ...schedule, idsByClass };
      });
    }
    default:
      return state;
  }
}
