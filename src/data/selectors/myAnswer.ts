import { type AnswersByExerciseId, getAnswer, getChosenAnswer } from '@/model/answers/getAnswer';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { ChapterAnswer } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import { getMyActivityAnswers } from './activityAnswers';
import { getAnsweredActivity } from './activityFeedbacks';
import { chapterAnswersByExerciseIdSelector } from './exercises';

/** What is answered, and where: in the activity, if there is one, else in the chapter. */
export interface AnswerPlace {
  activityId?: string | null;
  chapterId?: string | null;
  exerciseId: string;
  /** Null when the answer covers the whole exercise. */
  questionId: string | null;
}

/** An activity as the signed-in student's own list tells it. */
export const getMyActivity = (state: AppState, activityId?: string | null) =>
  activityId && state.user.isStudent() ? getAnsweredActivity(state, { homeworkId: activityId }) : undefined;

/** The signed-in student's answers, keyed by exercise id. */
function getMyAnswers(
  state: AppState,
  { activityId, chapterId }: AnswerPlace,
  hasActivityEnded: boolean,
): AnswersByExerciseId<ActivityAnswer | ChapterAnswer> | undefined {
  if (!state.user.isStudent()) return undefined;
  if (activityId) return getMyActivityAnswers(state, { activityId, hasActivityEnded });
  return chapterId ? chapterAnswersByExerciseIdSelector(state, chapterId) : undefined;
}

/** Gives the same object until this very answer changes. */
export const getMyAnswer = (state: AppState, place: AnswerPlace, hasActivityEnded = false) =>
  getAnswer(getMyAnswers(state, place, hasActivityEnded), place.exerciseId, place.questionId);

export const getMyChoiceId = (state: AppState, place: AnswerPlace, hasActivityEnded = false) =>
  getChosenAnswer(getMyAnswers(state, place, hasActivityEnded), place.exerciseId, place.questionId)?.choiceId ?? null;
