import { omit } from 'es-toolkit';
import type { AppAction } from '../actionTable';

/**
 * The chapters and activities whose answers were asked for and have not come: nobody knows what another device has
 * written there.
 */
export function awaitedAnswers(state: Record<string, true> = {}, action: AppAction): Record<string, true> {
  const without = (ids: string[]) => (ids.some((id) => id in state) ? omit(state, ids) : state);
  switch (action.type) {
    case 'CHAPTER_ANSWERS_REQUESTED':
      return { ...state, [action.chapterId]: true };
    case 'CHAPTER_ANSWERS_LOADED':
      return without([action.chapterId]);
    case 'ANSWERS_REQUESTED':
      return { ...state, ...Object.fromEntries(action.activityIds.map((id) => [id, true as const])) };
    case 'ANSWERS_FOUND':
      return without(action.activityIds);
    case 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS':
    case 'STUDENT_ACTIVITIES_FOUND':
      return without(action.data.map(({ id }) => id));
    default:
      return state;
  }
}
