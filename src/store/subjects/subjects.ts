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

export const subjects = (state: Record<string, SubjectData> = {}, action: AppAction) =>
  action.type === 'SUBJECTS_RECEIVED' ? reuseEqual(state, keyById(action.subjects)) : state;
