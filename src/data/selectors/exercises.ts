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

/** The reader's own answers to a chapter, by exercise id. */
export const chapterAnswersByExerciseIdSelector = createSelector(
  [(state: AppState) => state.chapterAnswers, (_: AppState, chapterId: string) => chapterId],
  (answers, chapterId) =>
    groupBy(
      answers.filter(({ activityId, syncStatus }) => activityId === chapterId && !syncStatus.needsDelete),
      ({ exerciseId }) => exerciseId,
    ),
);

/** Whatever the extra chapters are, a syllabus has one list. */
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

/** What teachers wrote for the chapters of the syllabus; with extra chapters, all that is known. */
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

/** A teacher's own exercise comes as the teacher last left it. */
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
