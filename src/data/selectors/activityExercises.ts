import { uniq } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { log } from '@/common/reports/log';
import { isAssignment } from '@/model/activities/kinds';
import { getExercises } from '@/model/answers/chapterExercises';
import type { Chapter } from '@/model/models/Chapter';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { ChapterAssociation } from '@/model/records/exercise';
import type { Syllabus } from '@/model/records/syllabus';
import { createResourceListJoiner, missingExercisesMessage } from '../resources/createResourceJoiner';
import { getChapterResourceSelector } from './chapters';
import { selectExercisesFromBundles } from './exerciseBundles';

type SyllabusIds = Pick<Syllabus, 'id' | 'collectionId'>;

const withChapter = (exercise: ExerciseV2, chapterId: string) => new ExerciseV2({ ...exercise, chapterId });

/** An exercise may stand in several chapters: the closest match that names a single one decides. */
function addChapterOfActivity(exercise: ExerciseV2, { chapterIds }: Activity, { collectionId }: SyllabusIds) {
  const isOfActivity = (association: ChapterAssociation) => chapterIds.includes(association.chapterId);
  const isOfCollection = (association: ChapterAssociation) => association.collectionId === collectionId;
  const tests = [
    (association: ChapterAssociation) => isOfActivity(association) && isOfCollection(association),
    isOfActivity,
    isOfCollection,
    () => true,
  ];
  for (const test of tests) {
    const [chapterId, ...others] = uniq(
      (exercise.chapterAssociations ?? []).filter(test).map((association) => association.chapterId),
    );
    if (chapterId && others.length === 0) return withChapter(exercise, chapterId);
  }
  return exercise;
}

export const getActivityExercisesResourceFromExerciseBundlesSelector = weakMapMemoize(
  (syllabus: SyllabusIds, activity: Activity, withSolutions: boolean) => {
    const { id, exerciseIds, exerciseBundleETags, exerciseBundleURIs } = activity;
    return createResourceListJoiner(
      'getActivityExercisesResourceFromExerciseBundlesSelector',
      { activityId: id, exerciseIds: exerciseIds.join(), withSolutions },
      selectExercisesFromBundles(exerciseIds, exerciseBundleURIs ?? [], exerciseBundleETags ?? [], withSolutions),
      (exercises) => exercises.map((exercise) => addChapterOfActivity(exercise, activity, syllabus)),
    );
  },
);

/** In the activity's order. Where two chapters have the same exercise, the later one counts. */
function findInChapters(activity: Activity, chapters: Chapter[]): ExerciseV2[] {
  if (isAssignment(activity)) return [];
  const exercisesById = new Map(
    chapters.flatMap((chapter) =>
      getExercises(chapter, activity.exerciseIds).map((exercise) => [
        exercise.exerciseId,
        exercise.chapterId ? exercise : withChapter(exercise, chapter.id),
      ]),
    ),
  );
  return activity.exerciseIds.map((id) => {
    const exercise = exercisesById.get(id);
    if (!exercise) throw new Error(missingExercisesMessage);
    return exercise;
  });
}

const getActivityExercisesFromChapterResourceSelector = weakMapMemoize((syllabus: SyllabusIds, activity: Activity) =>
  createResourceListJoiner(
    'getActivityExercisesFromChapterResourceSelector',
    { activityId: activity.id },
    activity.chapterIds.map((chapterId) => getChapterResourceSelector(syllabus.collectionId, chapterId, syllabus.id)),
    (chapters) => findInChapters(activity, chapters),
  ),
);

/** From a bundle each when the service made bundles for all of them, else from the chapters. */
export const getActivityExercisesResourceSelector = weakMapMemoize(
  (syllabus: SyllabusIds, activity: Activity, withSolutions: boolean) => {
    const { exerciseBundleETags: eTags, exerciseIds, id, title } = activity;
    if (eTags?.length === exerciseIds.length) {
      log(`Activity ${title || id} will load exercises from bundles [etags = ${eTags.join()}]`);
      return getActivityExercisesResourceFromExerciseBundlesSelector(syllabus, activity, withSolutions);
    }
    log(`Activity ${title || id} will load exercises from chapters, bundle etags are missing`);
    return getActivityExercisesFromChapterResourceSelector(syllabus, activity);
  },
);
