import { mapValues } from 'es-toolkit';
import { createSelector, weakMapMemoize } from 'reselect';
import { filterEntries } from '@/common/changes';
import {
  activityInProgress,
  getSubmittedHomeworks,
  getUnansweredHomeworksDueNextBusinessDay,
  hasBeenSubmitted,
} from '@/model/activities/studentDelivery';
import { isUnfinished, isWaiting, layLocalAnswersOver } from '@/model/answers/givenAnswers';
import { isAnswered } from '@/model/answers/isAnswered';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { AppState } from '@/store/appReducer';
import { isReady } from '../resources/state/resourceState';
import { getStudentActivitiesResourceSelector } from './studentActivities';

interface AnswersQuery {
  activityId: string;
  hasActivityEnded?: boolean;
}

/** The student's own answers, keyed by exercise id. After the activity's end only what reached the service counts. */
export const getMyActivityAnswers = createSelector(
  [
    (state: AppState, { activityId }: AnswersQuery) => state.answers[activityId]?.[state.user.membershipId],
    (state: AppState, { activityId, hasActivityEnded }: AnswersQuery) =>
      hasActivityEnded ? undefined : state.localActivityAnswers[activityId]?.[state.user.membershipId],
  ],
  (stored, local) => layLocalAnswersOver(stored, local),
);

/** What the student has given or taken back in an activity, until the school surely holds it. */
export const getWaitingAnswers = (state: AppState, activityId: string) =>
  Object.values(getMyActivityAnswers(state, { activityId })).flat().filter(isWaiting);

/**
 * Whether the school still lacks an answer. Accepted answers don't count: they wait only because an older request may
 * still arrive, and undo them.
 */
export const hasUnsentAnswers = (state: AppState, activityId: string) =>
  getWaitingAnswers(state, activityId).some(({ trace }) => trace?.sent !== 'accepted');

/** The answers given on this device that still have to be sent, or are not final: the end of an exam hands them in. */
export const getUnfinishedAnswers = ({ localActivityAnswers, user }: AppState, activityId: string) =>
  Object.values(localActivityAnswers[activityId]?.[user.membershipId] ?? {})
    .flat()
    .filter(isUnfinished);

/**
 * Whether the student has seen an exercise: opening its activity makes blanks on the device. Among the school's answers
 * a blank without a `questionId` proves nothing: the app sends one for each exercise that has no answer.
 */
export function hasSeenExercise(state: AppState, activityId: string, exerciseId: string): boolean {
  const made = state.localActivityAnswers[activityId]?.[state.user.membershipId]?.[exerciseId] ?? [];
  const known = getMyActivityAnswers(state, { activityId })[exerciseId] ?? [];
  return made.length > 0 || known.some((answer) => Boolean(answer.questionId) || isAnswered(answer));
}

const layOver = weakMapMemoize(layLocalAnswersOver);

/** All that tells how far the student is. After a new sign-in only `localActivityAnswers` has what waits to be sent. */
export const getAnswerState = createSelector(
  [
    (state: AppState) => state.answers,
    (state: AppState) => state.localActivityAnswers,
    (state: AppState) => state.activityStatus,
    (state: AppState) => state.user,
  ],
  (stored, local, activityStatus, user) => {
    const own = user.membershipId ?? '';
    const given = mapValues(
      filterEntries(local, (members) => own in members),
      (members, id) => ({ ...stored[id], [own]: layOver(stored[id]?.[own], members[own]) }),
    );
    return { answers: { ...stored, ...given }, activityStatus, user };
  },
);

// Each selector named `…Getter` gives a function for any list of activities, the same one until the answers change.

/** Counts the homework that is due by the next weekday and not handed in. */
export const getActivityNotificationCountGetter = createSelector(
  [getAnswerState],
  (answers) => (activities: Activity[]) => getUnansweredHomeworksDueNextBusinessDay(answers, activities).length,
);

/** Null while the activities are not known. */
export function getActivityNotificationCount(state: AppState, syllabusInterval: SyllabusInterval): number | null {
  const activities = getStudentActivitiesResourceSelector(syllabusInterval)(state);
  return isReady(activities) ? getActivityNotificationCountGetter(state)(activities.data ?? []) : null;
}

export const getSubmittedHomeworksGetter = createSelector(
  [getAnswerState],
  (answers) => (activities: Activity[]) => getSubmittedHomeworks(answers, activities),
);

export const getActivityProgressByIdGetter = createSelector(
  [getAnswerState],
  (answers) => (activities: Activity[]) =>
    Object.fromEntries(
      activities.map((activity) => [
        activity.id,
        { isSubmitted: hasBeenSubmitted(answers, activity), isInProgress: activityInProgress(answers, activity) },
      ]),
    ),
);
