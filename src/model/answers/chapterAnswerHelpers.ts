import type { ChapterAnswer } from '@/model/records/answer';
import type { ExerciseV2 } from '../models/ExerciseV2';
import type { User } from '../models/User';
import { getExerciseKind } from './questions';

/** Students answer in private. In continuing education, teachers answer in public, for their colleagues to read. */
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

/** An answer that waits longer for its reply is shown as failed, and can be sent again. */
const longestRequestMs = 120_000;

export function getAnswerSyncStatus({
  syncStatus: { needsCreate, needsDelete },
  lastError,
  requestTime,
  trace,
}: Pick<ChapterAnswer, 'syncStatus' | 'lastError' | 'requestTime' | 'trace'>) {
  // The school has an accepted answer already. The device still keeps it as unsent, since an older request may arrive
  // late, and undo it.
  if ((!needsCreate && !needsDelete) || trace?.sent === 'accepted') return 'synced';
  if (lastError || (requestTime && requestTime.getTime() < Date.now() - longestRequestMs)) return 'syncError';
  return requestTime ? 'syncing' : 'syncPending';
}
