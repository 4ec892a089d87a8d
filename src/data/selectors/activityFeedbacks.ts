import { keyBy } from 'es-toolkit';
import { createSelector } from 'reselect';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import { getCoordinatorActivityResourceSelector } from './coordinatorActivities';
import { getReadersActivityResource } from './listedActivity';

/** One student's answer to one question. */
export type GradedAnswer = Pick<ExerciseAnswerFeedback, 'homeworkId' | 'exerciseId' | 'questionId' | 'studentId'>;

const none: ExerciseAnswerFeedback[] = [];

export const getActivityFeedbacks = ({ homeworkFeedbacks }: AppState, activityId: string) =>
  homeworkFeedbacks[activityId] ?? none;

const filterFeedbacks = (isListed: (feedback: ExerciseAnswerFeedback) => boolean) =>
  createSelector([getActivityFeedbacks], (feedbacks) => feedbacks.filter(isListed));

/** Not handed back to the students yet. */
export const getActivityUnpublishedFeedbacks = filterFeedbacks(({ published }) => !published);
/** Changed on this device since the school received them. */
export const getActivityUnsyncedFeedbacks = filterFeedbacks(({ needsSync }) => needsSync);
export const getActivitySyncedFeedbacks = filterFeedbacks(({ needsSync }) => !needsSync);

export const countActivityFeedbacks = (state: AppState, activityId: string) =>
  getActivityFeedbacks(state, activityId).length;

export const isFeedbackPublicationInProgress = ({ homeworkFeedbackSubmissionStatus: status }: AppState) =>
  status.publishing === true;
export const isFeedbackSavingInProgress = ({ homeworkFeedbackSubmissionStatus: status }: AppState) =>
  status.saving === true;

export const getAnswerName = ({ homeworkId, studentId, exerciseId, questionId }: GradedAnswer) =>
  [homeworkId, studentId, exerciseId, questionId].join('/');

/** A class's answers all ask at every change of the store. */
const getFeedbackByAnswer = createSelector([getActivityFeedbacks], (feedbacks) => keyBy(feedbacks, getAnswerName));

export const getAnswerFeedback = (state: AppState, answer: GradedAnswer): ExerciseAnswerFeedback | undefined =>
  getFeedbackByAnswer(state, answer.homeworkId)[getAnswerName(answer)];

/** As the reader's own list holds it. Undefined while none does. */
export function getAnsweredActivity(
  state: AppState,
  { homeworkId, syllabusId }: { homeworkId: string; syllabusId?: string },
): Activity | undefined {
  if (state.user.isCoordinator() && syllabusId) {
    const { data } = getCoordinatorActivityResourceSelector(syllabusId, homeworkId)(state);
    if (data) return data;
  }
  return getReadersActivityResource(state, homeworkId)?.data;
}
