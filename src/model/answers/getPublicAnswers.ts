import { groupBy, orderBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { AnswerWithAuthorInfo, ChapterAnswer } from '@/model/records/answer';
import type { User } from '../models/User';
import { isMyAnswer } from './chapterAnswerHelpers';

export type PublicAnswer = ChapterAnswer | AnswerWithAuthorInfo;

/** Once for each reply of the school: every exercise of the chapter asks. */
const groupByExercise = weakMapMemoize((answers: readonly AnswerWithAuthorInfo[]) =>
  groupBy(answers, ({ exerciseId }) => exerciseId),
);

/** What colleagues may read under an exercise: the reader's own answer first, then the newest. */
export function getPublicAnswers(
  exerciseId: string,
  own: ChapterAnswer | undefined,
  shared: readonly AnswerWithAuthorInfo[],
  user: User,
): PublicAnswer[] {
  const others = (groupByExercise(shared)[exerciseId] ?? []).filter((answer) => !isMyAnswer(answer, user));
  // Of equal times the later in the list counts as the newer one.
  const newestFirst = orderBy(others, [({ recordedAt }) => recordedAt?.getTime() ?? 0], ['asc']).reverse();
  return [...(own ? [own] : []), ...newestFirst].filter(({ isFinal }) => isFinal);
}
