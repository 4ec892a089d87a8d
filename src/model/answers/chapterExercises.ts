import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';

/** In the order of the ids; what the chapter lacks is left out. */
export function getExercises(chapter: Chapter, exerciseIds: string[]): ExerciseV2[] {
  const exercisesById = chapter.allExercisesById();
  return exerciseIds.flatMap((id) => exercisesById.get(id) ?? []);
}

export const getExerciseOrigins = (exercises?: ExerciseV2[] | null) =>
  new Set((exercises ?? []).flatMap(({ origin }) => origin || []));

/** The chapter under which a syllabus lists a teacher's own exercise. */
export function getFirstAssociatedChapter(exercise: ExerciseV2, syllabus: Syllabus): string | undefined {
  const associations = exercise.chapterAssociations ?? [];
  if (exercise.isAuthorial && !exercise.chapterId) return associations[0]?.chapterId;
  const plannedChapterIds = getSyllabusChapterIds(syllabus);
  return associations.find(
    ({ chapterId, collectionId }) => collectionId === syllabus.collectionId && plannedChapterIds.includes(chapterId),
  )?.chapterId;
}

export const getChapterAuthorialExercises = (exercises: ExerciseV2[], syllabus: Syllabus, chapterId: string) =>
  exercises.filter((exercise) => getFirstAssociatedChapter(exercise, syllabus) === chapterId);
