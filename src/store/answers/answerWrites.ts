import { changeEntry } from '@/common/changes';
import type { AppAction } from '../actionTable';

/** When requests left, in ms. */
export interface AnswerWrite {
  /** The one under way. After a restart: one that was cut off. */
  startedAt?: number;
  /** The latest one that got no reply. The service may still be working on it, and then undoes what came after. */
  lostAt?: number;
}

/** The writes of answers without a reply, by what they change: an activity, or an exercise of a chapter. */
export const answerWrites = (state: Record<string, AnswerWrite> = {}, action: AppAction) =>
  action.type === 'ANSWER_WRITE_CHANGED' ? changeEntry(state, action.place, () => action.write) : state;
