/*
 * Reads the feedbacks on an activity's answers, whole or filtered by state, along with the
 * progress of saving and publishing them, and finds the activity they belong to. The filtered
 * lists all build on getActivityFeedbacks and are made anew when its list changes.
 */
import { createSelector } from 'reselect';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import { findFeedback, type GradedAnswer } from '@/store/feedback/feedbackSlices';
import { getCoordinatorActivityResourceSelector } from './coordinatorActivities';
import { getReadersActivityResource } from './listedActivity';

/**
 * One shared array, so that an activity without feedbacks gives the same object at each call and
 * the filters below need not run again.
 */
const none: ExerciseAnswerFeedback[] = [];

export const getActivityFeedbacks = ({ homeworkFeedbacks }: AppState, activityId: string) =>
  homeworkFeedbacks[activityId] ?? none;

/**
 * Filter makes a new array each time it runs; the memoized selector keeps callers from seeing a
 * change where there is none.
 */
const filterFeedbacks = (isListed: (feedback: ExerciseAnswerFeedback) => boolean) =>
  createSelector([getActivityFeedbacks], (feedbacks) => feedbacks.filter(isListed));

/** Not handed back to the students yet. */
export const getActivityUnpublishedFeedbacks = filterFeedbacks(({ published }) => !published);

/** Written or changed on this device, and not yet received by the school. */
export const getActivityUnsyncedFeedbacks = filterFeedbacks(({ needsSync }) => needsSync);
export const getActivitySyncedFeedbacks = filterFeedbacks(({ needsSync }) => !needsSync);

export const countActivityFeedbacks = (state: AppState, activityId: string) =>
  getActivityFeedbacks(state, activityId).length;

/**
 * An unset flag counts as false.
 */
export const isFeedbackPublicationInProgress = ({ homeworkFeedbackSubmissionStatus: status }: AppState) =>
  status.publishing === true;
export const isFeedbackSavingInProgress = ({ homeworkFeedbackSubmissionStatus: status }: AppState) =>
  status.saving === true;

export const getAnswerFeedback = (state: AppState, answer: GradedAnswer) =>
  findFeedback(state.homeworkFeedbacks, answer);

/** The activity, from the lists of whoever is signed in. Undefined while none of these lists has it. */
export function getAnsweredActivity(
  state: AppState,
  { homeworkId, syllabusId }: { homeworkId: string; syllabusId?: string },
): Activity | undefined {
  // The coordinator's lists are looked up by syllabus, so without a syllabusId, or if they lack
  // the activity, the search goes on below.
  if (state.user.isCoordinator() && syllabusId) {
    const { data } = getCoordinatorActivityResourceSelector(syllabusId, homeworkId)(state);
    if (data) return data;
  }
  return getReadersActivityResource(state, homeworkId)?.data;
}
