import { getAnswer } from '@/model/answers/getAnswer';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { Activity } from '@/model/records/activity';
import type { ChapterAnswer } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import { getMyActivityAnswers } from './activityAnswers';
import { chapterAnswersByExerciseIdSelector } from './exercises';
import { getStudentActivityResourceSelector } from './studentActivities';
import { getSelectedSyllabusInterval } from './syllabusIntervals';

/** What is answered, and where: an activity comes before a chapter. */
export interface AnswerPlace {
  activityId?: string | null;
  chapterId?: string | null;
  exerciseId: string;
  /** Null when the answer covers the whole exercise. */
  questionId: string | null;
}

/** An activity as the signed-in student's own list tells it. */
export function getMyActivity(state: AppState, activityId?: string | null): Activity | undefined {
  const interval = getSelectedSyllabusInterval(state);
  if (!interval || !activityId || !state.user.isStudent()) return undefined;
  return getStudentActivityResourceSelector(interval, activityId)(state).data;
}

/** The signed-in student's answer: the same object until that very answer changes. */
export function getMyAnswer(
  state: AppState,
  { activityId, chapterId, exerciseId, questionId }: AnswerPlace,
  hasActivityEnded = false,
): ActivityAnswer | ChapterAnswer | null {
  if (!state.user.isStudent()) return null;
  if (activityId)
    return getAnswer(getMyActivityAnswers(state, { activityId, hasActivityEnded }), exerciseId, questionId);
  return chapterId ? getAnswer(chapterAnswersByExerciseIdSelector(state, chapterId), exerciseId, questionId) : null;
}
