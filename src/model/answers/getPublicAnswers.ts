import { groupBy, orderBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { AnswerWithAuthorInfo, ChapterAnswer } from '@/model/records/answer';
import type { User } from '../models/User';
import { isMyAnswer } from './chapterAnswerHelpers';

export type PublicAnswer = ChapterAnswer | AnswerWithAuthorInfo;

/** Grouped once for each reply of the school, since every exercise of the chapter asks for its answers. */
const groupByExercise = weakMapMemoize((answers: readonly AnswerWithAuthorInfo[]) =>
  groupBy(answers, ({ exerciseId }) => exerciseId),
);

/** What a teacher reads under an exercise: their own answer, then those of other teachers, the newest first. */
export function getPublicAnswers(
  exerciseId: string,
  own: ChapterAnswer | undefined,
  shared: readonly AnswerWithAuthorInfo[],
  user: User,
): PublicAnswer[] {
  const others = (groupByExercise(shared)[exerciseId] ?? []).filter((answer) => !isMyAnswer(answer, user));
  // If two answers have the same time, the later one in the list counts as newer.
  const newestFirst = orderBy(others, [({ recordedAt }) => recordedAt?.getTime() ?? 0], ['asc']).reverse();
  return [...(own ? [own] : []), ...newestFirst].filter(({ isFinal }) => isFinal);
}
