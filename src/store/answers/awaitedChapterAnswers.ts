import { omit } from 'es-toolkit';
import type { AppAction } from '../actionTable';

/** The chapters whose answers were asked for and have not come: nobody knows what another device has written there. */
export function awaitedChapterAnswers(state: Record<string, true> = {}, action: AppAction): Record<string, true> {
  switch (action.type) {
    case 'CHAPTER_ANSWERS_REQUESTED':
      return { ...state, [action.chapterId]: true };
    case 'CHAPTER_ANSWERS_LOADED':
      return action.chapterId in state ? omit(state, [action.chapterId]) : state;
    default:
      return state;
  }
}
