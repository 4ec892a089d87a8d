import type { ContentBox } from '@/model/models/ContentBox';
import type { ContentCard } from '@/model/models/ContentCard';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Cell } from '@/model/records/chapter';

type Content = ContentCard | ContentBox | Cell;

/** The exercises embedded in a page, a box or a cell, in reading order. */
export function exercisesInContent(content: Content): ExerciseV2[] {
  if ('boxes' in content) return content.boxes.flatMap(exercisesInContent);
  if ('cells' in content) return content.cells.flatMap(exercisesInContent);
  return content.type === 'ExerciseCell' && content.exercise ? [content.exercise] : [];
}

export function getExerciseIdsInContent(content: Content) {
  return exercisesInContent(content).map(({ id }) => id);
}

export function countExercisesInContent(content: Content) {
  return exercisesInContent(content).length;
}
