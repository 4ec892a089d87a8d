import { groupBy } from 'es-toolkit';
import { createSelector, weakMapMemoize } from 'reselect';
import { getFirstAssociatedChapter } from '@/model/answers/chapterExercises';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';

type Ids = string[] | undefined;

/** The reader's own answers to a chapter, keyed by exercise id. */
export const chapterAnswersByExerciseIdSelector = createSelector(
  [(state: AppState) => state.chapterAnswers, (_: AppState, chapterId: string) => chapterId],
  (answers, chapterId) =>
    groupBy(
      answers.filter(({ activityId, syncStatus }) => activityId === chapterId && !syncStatus.needsDelete),
      ({ exerciseId }) => exerciseId,
    ),
);

/** `additionalChapterIds` only changes what is fetched: the store keeps one list for each syllabus. */
export const getSyllabusExerciseDescriptionsResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, additionalChapterIds?: Ids) =>
    createResourceWrapper(
      'exerciseDescriptionsResource',
      { syllabus, additionalChapterIds },
      (state) => state.exerciseDescriptionsResource[syllabus.id],
    ),
);

const getAuthorialExercisesResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, additionalChapterIds: Ids, additionalExerciseIds: Ids) =>
    createResourceWrapper(
      'authorialExercisesResource',
      { syllabus, additionalChapterIds, additionalExerciseIds },
      (state) => state.authorialExercisesResource[syllabus.id],
    ),
);

/**
 * Exercises that teachers wrote. The list in the store may also have some for chapters outside the syllabus: they are
 * left out, unless `additionalChapterIds` are given.
 */
export const getSyllabusAuthorialExercisesResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, additionalChapterIds?: Ids, additionalExerciseIds?: Ids) =>
    createResourceJoiner(
      'getSyllabusAuthorialExercisesResourceSelector',
      { syllabus, additionalChapterIds, additionalExerciseIds },
      [getAuthorialExercisesResourceSelector(syllabus, additionalChapterIds, additionalExerciseIds)],
      (exercises) => {
        if (additionalChapterIds) return exercises;
        const plannedIds = new Set(getSyllabusChapterIds(syllabus));
        return exercises.filter(({ chapterAssociations }) => plannedIds.has(chapterAssociations?.[0]?.chapterId ?? ''));
      },
    ),
);

export const getMineSyllabusAuthorialExercisesResourceSelector = weakMapMemoize((syllabus: Syllabus) =>
  createResourceJoiner(
    'getMineSyllabusAuthorialExercisesResourceSelector',
    { syllabus },
    [getSyllabusAuthorialExercisesResourceSelector(syllabus)],
    (exercises, user) => exercises.filter(({ authorKey }) => authorKey === user.userKey),
  ),
);

export const getSyllabusExerciseDescriptionsWithAuthorialsResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, additionalChapterIds?: Ids, additionalExerciseIds?: Ids) =>
    createResourceJoiner(
      'syllabusExerciseDescriptionsWithAuthorialsResource',
      { syllabus, additionalChapterIds, additionalExerciseIds },
      [
        getSyllabusAuthorialExercisesResourceSelector(syllabus, additionalChapterIds, additionalExerciseIds),
        getSyllabusExerciseDescriptionsResourceSelector(syllabus, additionalChapterIds),
      ],
      (authorials, descriptions) => [
        ...authorials.map(
          (exercise) =>
            new ExerciseV2({ ...exercise, chapterId: getFirstAssociatedChapter(exercise, syllabus) ?? null }),
        ),
        ...descriptions,
      ],
    ),
);

export const createChapterExercisesResourceSelector = weakMapMemoize((collectionId: string, chapterId: string) =>
  createResourceWrapper(
    'chapterExercisesResource',
    { collectionId, chapterId },
    (state) => state.chapterExercisesResource[collectionId]?.[chapterId],
  ),
);

export const createExerciseResourceSelector = weakMapMemoize((exerciseId: string) =>
  createResourceWrapper('exerciseResource', { exerciseId }, (state) => state.exerciseResource[exerciseId]),
);

export const getAuthorialExerciseResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, exerciseId: string, additionalChapterIds?: Ids) =>
    createResourceJoiner(
      'authorialExerciseResource',
      { syllabus, exerciseId, additionalChapterIds },
      [getSyllabusAuthorialExercisesResourceSelector(syllabus, additionalChapterIds)],
      (exercises) => exercises.find((exercise) => exercise.exerciseId === exerciseId),
    ),
);

/** One exercise. If a teacher wrote it, it is taken from the list of such exercises, as the teacher last left it. */
export const createPossiblyAuthorialExerciseResourceSelector = weakMapMemoize(
  (syllabus: Syllabus, exerciseId: string, additionalChapterIds?: Ids) =>
    createResourceJoiner(
      'possiblyAuthorialExerciseResource',
      { syllabus, exerciseId, additionalChapterIds },
      [
        createExerciseResourceSelector(exerciseId),
        getAuthorialExerciseResourceSelector(syllabus, exerciseId, additionalChapterIds),
      ],
      (exercise, authorial) => (exercise.isAuthorial ? authorial : exercise),
    ),
);
