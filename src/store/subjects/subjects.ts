import { reuseEqual } from '@/common/changes';
import { keyById } from '@/common/keyById';
import type { SubjectData } from '@/model/records/syllabus';
import type { AppAction } from '../actionTable';
import type { Nothing } from '../payloads';

export interface SubjectActions {
  SUBJECTS_REQUESTED: Nothing;
  SUBJECTS_RECEIVED: { subjects: SubjectData[] };
  SUBJECTS_REQUEST_ERROR: Nothing;
}

/**
 * Keyed by id. Chapters take the name and the colours of their subject from here. Two different requests fetch the
 * subjects, and either fills this slice: the other may have failed.
 */
export function subjects(state: Record<string, SubjectData> = {}, action: AppAction) {
  switch (action.type) {
    case 'SUBJECTS_RECEIVED':
      return reuseEqual(state, keyById(action.subjects));
    case 'SUBJECTSRESOURCE_FETCH_SUCCESS':
      return reuseEqual(state, action.data);
    default:
      return state;
  }
}
