import { createSelector, weakMapMemoize } from 'reselect';
import type { Activity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';
import {
  type ChapterExerciseSolutions,
  getSolutionsKey,
  type PlaceOfSolutions,
} from '@/store/chapters/chapterExerciseSolutions';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** By exercise id, for `fillWithSolution`. They come after the chapter, for each syllabus, and by collection for previews. */
export const getChapterSolutions = (state: AppState, place: PlaceOfSolutions) =>
  state.chapterExerciseSolutions[getSolutionsKey(place)]?.data;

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

/**
 * The solutions of a chapter's exercises, as one syllabus shows them. No screen waits for them: a chapter can be read
 * before they are there, and those that came can be shown while others are missing.
 */
export const getChapterSolutionsResourceSelector = weakMapMemoize((syllabusId: string, chapterId: string) => {
  const place = { chapterId, syllabusId };
  const key = getSolutionsKey(place);
  return createResourceWrapper(
    'chapterSolutionsResource',
    place,
    createSelector([(state: AppState) => state.chapterExerciseSolutions[key]], (held) => held && toResource(held)),
  );
});

function toResource({ status, data, error, lastUpdated }: ChapterExerciseSolutions) {
  if (status === 'success') return { status, data, lastUpdated };
  if (status === 'pending') return data ? ({ status: 'refreshing', data } as const) : { status };
  // An object, by which its pause is remembered.
  const lastFetchError = error instanceof Error ? error : new Error(String(error));
  return data
    ? ({ status: 'success', data, lastFetchError } as const)
    : ({ status: 'transient_error', lastFetchError } as const);
}
