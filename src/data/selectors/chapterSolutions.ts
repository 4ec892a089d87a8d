import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';
import { getSolutionsKey, type PlaceOfSolutions } from '@/store/chapters/chapterExerciseSolutions';

/** By exercise id, for `fillWithSolution`. They come after the chapter, for each syllabus, and by collection for previews. */
export const getChapterSolutions = (state: AppState, place: PlaceOfSolutions) =>
  state.chapterExerciseSolutions[getSolutionsKey(place)]?.data;

/** Whether they came, are on their way, or failed. */
export const areSolutionsAskedFor = (state: AppState, place: PlaceOfSolutions) =>
  getSolutionsKey(place) in state.chapterExerciseSolutions;

/** Whether an exercise lacks a solution, or only waits for it. */
export function isSolutionAwaited(state: AppState, place: PlaceOfSolutions, exerciseId: string): boolean {
  const held = state.chapterExerciseSolutions[getSolutionsKey(place)];
  return held?.status !== 'success' && !held?.data?.[exerciseId];
}

export const areSolutionsOnTheirWay = (state: AppState, place: PlaceOfSolutions) =>
  state.chapterExerciseSolutions[getSolutionsKey(place)]?.status === 'pending';

/** How far the solutions of an activity's chapters are. */
export function getActivitySolutionsStatus(
  state: AppState,
  { chapterIds, syllabusId }: Pick<Activity, 'chapterIds' | 'syllabusId'>,
) {
  const held = chapterIds.map(
    (chapterId) => state.chapterExerciseSolutions[getSolutionsKey({ chapterId, syllabusId })],
  );
  if (held.some((solutions) => solutions?.status === 'pending')) return 'pending';
  return held.every((solutions) => solutions?.status === 'success') ? 'success' : 'missing';
}
