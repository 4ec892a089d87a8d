import { pick, uniq } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { log } from '@/common/reports/log';
import { withChapter } from '@/model/exercises/withChapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { ChapterAssociation } from '@/model/records/exercise';
import type { Syllabus } from '@/model/records/syllabus';
import { createResourceListJoiner } from '../resources/createResourceJoiner';
import { selectExercisesFromChapters } from './activityExercisesInChapters';
import { selectExercisesFromBundles } from './exerciseBundles';

type SyllabusIds = Pick<Syllabus, 'id' | 'collectionId'>;

const toldByActivity = [
  'id',
  'type',
  'chapterIds',
  'exerciseIds',
  'exerciseBundleETags',
  'exerciseBundleURIs',
] as const satisfies (keyof Activity)[];

/** All that an activity's exercises depend on. */
export type ExerciseSource = Pick<Activity, (typeof toldByActivity)[number]> & {
  syllabusId: string;
  collectionId: string;
};

/**
 * Each sync makes a new record of the activity. This gives the same object as before unless a value in it has changed,
 * so that the exercises are not put together again.
 */
const getSource = ({ id: syllabusId, collectionId }: SyllabusIds, activity: Activity) =>
  readOnce(JSON.stringify({ ...pick(activity, toldByActivity), syllabusId, collectionId }));
const readOnce = weakMapMemoize((source: string): ExerciseSource => JSON.parse(source));

/** An exercise may stand in several chapters. The first of the `tests` that leaves a single chapter decides. */
function addChapterOfActivity(exercise: ExerciseV2, { chapterIds, collectionId }: ExerciseSource) {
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

const selectFromBundles = weakMapMemoize((source: ExerciseSource, withSolutions: boolean) => {
  const { id, exerciseIds, exerciseBundleETags, exerciseBundleURIs } = source;
  return createResourceListJoiner(
    'getActivityExercisesResourceFromExerciseBundlesSelector',
    { activityId: id, exerciseIds: exerciseIds.join(), eTags: exerciseBundleETags?.join(), withSolutions },
    selectExercisesFromBundles(exerciseIds, exerciseBundleURIs ?? [], exerciseBundleETags ?? [], withSolutions),
    (exercises) => exercises.map((exercise) => addChapterOfActivity(exercise, source)),
  );
});

export const getActivityExercisesResourceFromExerciseBundlesSelector = (
  syllabus: SyllabusIds,
  activity: Activity,
  withSolutions: boolean,
) => selectFromBundles(getSource(syllabus, activity), withSolutions);

/** Each exercise comes from a bundle of its own, if the service has made them all. Else all come from the chapters. */
export const getActivityExercisesResourceSelector = weakMapMemoize(
  (syllabus: SyllabusIds, activity: Activity, withSolutions: boolean) => {
    const { exerciseBundleETags: eTags, exerciseIds, id, title } = activity;
    const source = getSource(syllabus, activity);
    if (eTags?.length === exerciseIds.length) {
      log(`Activity ${title || id} will load exercises from bundles [etags = ${eTags.join()}]`);
      return selectFromBundles(source, withSolutions);
    }
    log(`Activity ${title || id} will load exercises from chapters, bundle etags are missing`);
    return selectExercisesFromChapters(source, withSolutions);
  },
);
