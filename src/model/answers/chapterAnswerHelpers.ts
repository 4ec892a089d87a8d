import type { ChapterAnswer } from '@/model/records/answer';
import type { ExerciseV2 } from '../models/ExerciseV2';
import type { User } from '../models/User';
import { getExerciseKind } from './questions';

/** Students practise for themselves. In continuing education teachers answer for their colleagues to read. */
export type ExerciseAnswerability = { canAnswer: false } | { canAnswer: true; answerVisibility: 'private' | 'public' };

export function getAnswerabilityByExerciseId(
  exercises: readonly Pick<ExerciseV2, 'id' | 'questions'>[],
  canAnswerPrivately: boolean,
  canAnswerPublicly: boolean,
): Record<string, ExerciseAnswerability> {
  const decide = (exercise: Pick<ExerciseV2, 'questions'>): ExerciseAnswerability => {
    if (canAnswerPrivately) return { canAnswer: true, answerVisibility: 'private' };
    return canAnswerPublicly && getExerciseKind(exercise) === 'Essay'
      ? { canAnswer: true, answerVisibility: 'public' }
      : { canAnswer: false };
  };
  return Object.fromEntries(exercises.map((exercise) => [exercise.id, decide(exercise)]));
}

export const isMyAnswer = ({ memberId }: Pick<ChapterAnswer, 'memberId'>, { membershipId }: User) =>
  memberId === membershipId;

/** After it, an answer still waiting for its reply is sent again. */
const longestRequestMs = 120_000;

export function getAnswerSyncStatus({
  syncStatus: { needsCreate, needsDelete },
  lastError,
  requestTime,
  trace,
}: Pick<ChapterAnswer, 'syncStatus' | 'lastError' | 'requestTime' | 'trace'>) {
  // An accepted one only waits for requests that were lost before it.
  if ((!needsCreate && !needsDelete) || trace?.sent === 'accepted') return 'synced';
  if (lastError || (requestTime && requestTime.getTime() < Date.now() - longestRequestMs)) return 'syncError';
  return requestTime ? 'syncing' : 'syncPending';
}
