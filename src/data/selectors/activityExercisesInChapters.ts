/*
 * Puts together an activity's exercises from the chapters it names, for activities whose exercises
 * don't come from bundles. The chapter resources are joined by findExercises, which throws if one
 * is missing; lookForNewer recognises that error and marks the chapters as outdated;
 * fillAsTheyArrive, if asked for, adds the solutions on top. Each step wraps the selector of the
 * step before, so the result is still a single resource selector.
 */
import { createSelector, weakMapMemoize } from 'reselect';
import { isAssignment } from '@/model/activities/kinds';
import { getExercises } from '@/model/answers/chapterExercises';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import { withChapter } from '@/model/exercises/withChapter';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseSolution } from '@/model/records/exercise';
import type { AppState } from '@/store/appReducer';
import { createResourceListJoiner, missingExercisesMessage } from '../resources/createResourceJoiner';
import type { ResourceSelector } from '../resources/Resource';
import type { ExerciseSource } from './activityExercises';
import { getChapterSolutions } from './chapterSolutions';
import { getChapterResourceSelector } from './chapters';

/** In the activity's order. Where two chapters have the same exercise, that of the later chapter counts. */
function findExercises(source: ExerciseSource, chapters: Chapter[]): ExerciseV2[] {
  // Assignments leave before the lookup, so they can't fail for a missing exercise.
  if (isAssignment(source)) return [];
  const exercisesById = new Map(
    chapters.flatMap((chapter) =>
      getExercises(chapter, source.exerciseIds).map((exercise) => [
        exercise.exerciseId,
        exercise.chapterId ? exercise : withChapter(exercise, chapter.id),
      ]),
    ),
  );
  // One missing exercise fails the whole list, so readers don't get a shortened activity. The text
  // of the error matters: lookForNewer compares it with the same constant.
  return source.exerciseIds.map((id) => {
    const exercise = exercisesById.get(id);
    if (!exercise) throw new Error(missingExercisesMessage);
    return exercise;
  });
}

/**
 * Memoized on the source object itself, so this relies on getSource giving the same object for the
 * same values.
 */
export const selectExercisesFromChapters = weakMapMemoize((source: ExerciseSource, withSolutions: boolean) => {
  const { id, chapterIds, collectionId, syllabusId } = source;
  const selectExercises = lookForNewer(
    createResourceListJoiner(
      'getActivityExercisesFromChapterResourceSelector',
      { activityId: id, withSolutions },
      chapterIds.map((chapterId) => getChapterResourceSelector(collectionId, chapterId, syllabusId)),
      (chapters) => findExercises(source, chapters),
    ),
    source,
  );
  return withSolutions ? fillAsTheyArrive(selectExercises, source) : selectExercises;
});

/**
 * An exercise that the chapters lack may be newer than their copies on the device. Then these count as outdated, and
 * whoever opens the activity waits for newer ones that are on their way.
 */
function lookForNewer(
  selectExercises: ResourceSelector<ExerciseV2[]>,
  { chapterIds, collectionId }: ExerciseSource,
): ResourceSelector<ExerciseV2[]> {
  const areComing = ({ chaptersByCollection }: AppState) =>
    chapterIds.some((chapterId) => {
      // A chapter without a progress counts as 1, thus as not on its way. Progress 0.4 means that
      // it is coming, unless it has failed.
      const { progress = 1, failed } = chaptersByCollection[collectionId]?.[chapterId] ?? {};
      return progress < 1 && !failed;
    });
  return createSelector([selectExercises, areComing], (resource, isComing) => {
    const { lastFetchError: error } = resource;
    // A resource without an error, or with another one, passes through as the same object.
    if (!(error instanceof Error) || error.message !== missingExercisesMessage) return resource;
    // Changes copies of the dependencies, because the originals belong to the chapter selectors.
    const dependencies = resource.dependencies.map((chapter) => ({ ...chapter, lastUpdated: undefined }));
    // The status turns to pending just while a chapter is coming; otherwise the error's own status
    // stays.
    return { ...resource, dependencies, ...(isComing && { status: 'pending' }) };
  });
}

/** Solutions travel apart from their chapter: the exercises never wait for them. */
function fillAsTheyArrive(
  selectExercises: ResourceSelector<ExerciseV2[]>,
  { chapterIds, syllabusId }: ExerciseSource,
): ResourceSelector<ExerciseV2[]> {
  // Merges the solutions in the order of the chapters, so for an exercise in two of them the later
  // one counts, as in findExercises.
  const selectSolutions = createSelector(
    chapterIds.map((chapterId) => (state: AppState) => getChapterSolutions(state, { chapterId, syllabusId })),
    (...ofChapters): Record<string, ExerciseSolution> => Object.assign({}, ...ofChapters),
  );
  // Status and errors come from the exercises alone. A solution that arrives later changes this
  // selector's input and so gives new data.
  return createSelector([selectExercises, selectSolutions], (resource, solutions) => ({
    ...resource,
    data: resource.data?.map((exercise) => fillWithSolution(exercise, solutions[exercise.exerciseId])),
  }));
}
