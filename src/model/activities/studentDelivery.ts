import { weakMapMemoize } from 'reselect';
import { dateString, nextBusinessDay, now } from '@/common/dateUtils';
import { defaultExerciseIdForAssignment } from '@/model/answers/assignmentIds';
import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { Activity } from '@/model/records/activity';
import { isAssignment, isExam } from './kinds';
import { hasStarted } from './lifeCycle';

/** By activity id, then by membership id. */
export type ActivityAnswers = Record<string, Record<string, AnswersByExerciseId<ActivityAnswer>>>;

/** What tells how far the signed-in student is: the store's state, or as much of it. */
export interface AnswerState {
  /** Ids of the activities that the student has handed in. */
  activityStatus: readonly string[];
  answers: ActivityAnswers;
  user: { membershipId: string };
}

const getOwnAnswers = ({ answers, user }: AnswerState, activity: Activity) => answers[activity.id]?.[user.membershipId];

/** Made once for each list of ids: screens ask it for every activity that they show. */
const toSet = weakMapMemoize((ids: readonly string[]) => new Set(ids));

const needsSync = (answer: ActivityAnswer) => answer.needsSync;

/** The service's delivery status decides; where it is silent, the answers on the device do. */
export function hasBeenSubmitted(state: AnswerState, activity: Activity): boolean {
  if (toSet(state.activityStatus).has(activity.id)) return true;
  if (activity.deliveryStatus) return Boolean(activity.deliveryStatus.finishedAt);
  const answers = getOwnAnswers(state, activity);
  if (!answers) return false;
  if (isAssignment(activity)) return !answers[defaultExerciseIdForAssignment]?.some(needsSync);
  const isSubmitted = (answer: ActivityAnswer) =>
    !answer.needsSync && (activity.hasExceededDeadline || answer.isFinal !== false);
  return activity.exerciseIds.every((id) => answers[id]?.every(isSubmitted) ?? false);
}

export const hasStartedActivity = (state: AnswerState, activity: Activity) =>
  Boolean(activity.deliveryStatus?.startedAt || getOwnAnswers(state, activity));

export function hasUnsubmittedAnswers(state: AnswerState, activity: Activity) {
  const answers = getOwnAnswers(state, activity);
  const exerciseIds = isAssignment(activity) ? [defaultExerciseIdForAssignment] : activity.exerciseIds;
  return exerciseIds.some((id) => answers?.[id]?.some(needsSync));
}

export const hasBeenClosed = ({ deliveryStatus }: Pick<Activity, 'deliveryStatus'>) =>
  Boolean(deliveryStatus?.closedAt);

export const isActivityClosedForStudent = (activity: Pick<Activity, 'deliveryStatus' | 'hasExceededDeadline'>) =>
  activity.hasExceededDeadline || hasBeenClosed(activity);

/** Lists and covers also go by what the device has counted. Whoever writes is stopped by this alone. */
export const isClosedBySchool = (activity: Pick<Activity, 'deliveryStatus' | 'hasExceededDeadline' | 'isEndGuessed'>) =>
  hasBeenClosed(activity) || (activity.hasExceededDeadline && !activity.isEndGuessed);

export const activityInProgress = (state: AnswerState, activity: Activity) =>
  (Boolean(activity.deliveryStatus?.startedAt) || hasUnsubmittedAnswers(state, activity)) &&
  !isActivityClosedForStudent(activity) &&
  !hasBeenSubmitted(state, activity);

/** What was begun and then closed counts as handed in. */
export const considerActivityAsBeenSubmitted = (
  hasBeenStarted: boolean,
  hasBeenSubmitted: boolean,
  isClosedForStudent: boolean,
) => hasBeenSubmitted || (hasBeenStarted && isClosedForStudent);

const countsAsSubmitted = (state: AnswerState, activity: Activity) =>
  hasBeenSubmitted(state, activity) ||
  (isExam(activity) && hasStartedActivity(state, activity) && isActivityClosedForStudent(activity));

export const getSubmittedHomeworks = (state: AnswerState, activities: Activity[]) =>
  activities.filter((activity) => countsAsSubmitted(state, activity));

export const getUnsubmittedHomeworks = (state: AnswerState, activities: Activity[]) =>
  activities.filter((activity) => !countsAsSubmitted(state, activity));

/** Calendar days count, not times: what ended this morning is due all day. */
export function isDueByNextBusinessDay({ endDate }: Pick<Activity, 'endDate'>) {
  const endDay = endDate && dateString(endDate);
  return Boolean(endDay && dateString(now()) <= endDay && endDay <= nextBusinessDay());
}

/** Once for each list and day: the badge asks it at every change of the store, over all activities of the year. */
const getDueSoon = weakMapMemoize((activities: Activity[], _today: string) =>
  activities.filter(isDueByNextBusinessDay),
);

export const getHomeworksDueNextBusinessDay = (activities: Activity[]) => getDueSoon(activities, dateString(now()));

export const getHomeworksWithEndDateEqualOrGreaterThanToday = (activities: Activity[]) =>
  activities.filter(({ endDate }) => endDate && dateString(endDate) >= dateString(now()));

export const getOpenHomeworks = (activities: Activity[]) =>
  activities.filter((activity) => !activity.hasExceededDeadline && hasStarted(activity));

export const getExpiredHomeworks = (activities: Activity[]) =>
  activities.filter((activity) => activity.hasExceededDeadline);

export const getOpenHomeworksDueNextBusinessDay = (activities: Activity[]) =>
  getOpenHomeworks(getHomeworksDueNextBusinessDay(activities));

/** Their number is the badge of the student's activities tab. */
export const getUnansweredHomeworksDueNextBusinessDay = (state: AnswerState, activities: Activity[]) =>
  getUnsubmittedHomeworks(state, getOpenHomeworksDueNextBusinessDay(activities));

/** Every answer belongs to an exercise of the activity, and every exercise has one. */
export function areActivityExercisesAndAnswersMatching(
  { exerciseIds }: Pick<Activity, 'exerciseIds'>,
  answersByExerciseId: AnswersByExerciseId,
) {
  const answeredIds = new Set(
    Object.values(answersByExerciseId).flatMap((answers) => answers.map(({ exerciseId }) => exerciseId)),
  );
  return answeredIds.size === new Set(exerciseIds).size && exerciseIds.every((id) => answeredIds.has(id));
}
