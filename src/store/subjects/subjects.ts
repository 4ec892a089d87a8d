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

/** By id. Without them chapters have neither colour nor questions to practise, so whoever fetches them fills them in. */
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
