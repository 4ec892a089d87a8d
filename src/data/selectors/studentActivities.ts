import { createSelector, weakMapMemoize } from 'reselect';
import { shuffle } from '@/common/arrayUtils';
import { isAssignment, isExam } from '@/model/activities/kinds';
import { hasStarted } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { filterNonEmptySyllabi } from '@/model/syllabi/filters';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { pickHomeworks } from './homeworks';
import { getSyllabiResource } from './syllabusResources';

export const getRawServerStudentActivitiesResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper(
    'studentActivitiesResource',
    { syllabusInterval },
    (state) => state.studentActivitiesResource[syllabusInterval.displayName],
  ),
);

/** What the student may see: homework from its start on, exams and assignments before it too. */
export const getStudentActivitiesResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getStudentActivitiesResource',
    { syllabusInterval },
    [getRawServerStudentActivitiesResourceSelector(syllabusInterval), getSyllabiResource],
    (activities, syllabi) => {
      const syllabusIds = new Set(filterNonEmptySyllabi(syllabi).map(({ id }) => id));
      return activities.filter(
        (activity) =>
          syllabusIds.has(activity.syllabusId) && (isExam(activity) || isAssignment(activity) || hasStarted(activity)),
      );
    },
  ),
);

/** How one activity stands in the list. While that has only its latest part, an older one is yet to come. */
function findInList(list: AppState['studentActivitiesResource'][string] | undefined, activityId: string) {
  const held = list?.data?.find(({ id }) => id === activityId);
  if (held) return { status: 'success', data: held, lastUpdated: held.countedAt?.toISOString() } as const;
  if (list?.status !== 'success' && list?.status !== 'refreshing') {
    return list && { status: list.status, lastFetchError: list.lastFetchError };
  }
  if (list.year?.lastFailedAt) return { status: 'transient_error', ...list.year } as const;
  return list.year?.lastUpdated ? ({ status: 'success', ...list.year } as const) : undefined;
}

const getRawStudentActivityResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval, activityId: string) =>
  createResourceWrapper(
    'studentActivityResource',
    { syllabusInterval, activityId },
    createSelector(
      (state: AppState) => state.studentActivitiesResource[syllabusInterval.displayName],
      (list) => findInList(list, activityId),
    ),
  ),
);

export const getStudentActivityResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, activityId: string) =>
    createResourceJoiner(
      'getStudentActivityResource',
      { syllabusInterval, activityId },
      [
        getStudentActivitiesResourceSelector(syllabusInterval),
        getRawStudentActivityResourceSelector(syllabusInterval, activityId),
      ],
      (activities) => activities.find(({ id }) => id === activityId),
    ),
);

/** The same order for one member on every device. The three lists lie side by side and must stay so. */
function orderExercisesFor(membershipId: string, activity: Activity): Activity {
  if (!activity.shuffleExercises) return activity;
  const reorder = <Item>(list: Item[]) => shuffle(list, `${membershipId}${activity.id}`);
  return {
    ...activity,
    exerciseIds: reorder(activity.exerciseIds),
    exerciseBundleETags: activity.exerciseBundleETags && reorder(activity.exerciseBundleETags),
    exerciseBundleURIs: activity.exerciseBundleURIs && reorder(activity.exerciseBundleURIs),
  };
}

export const getStudentActivityWithPossiblyShuffledExercisesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, activityId: string) =>
    createResourceJoiner(
      'getStudentActivityShuffledResource',
      { syllabusInterval, activityId },
      [getStudentActivityResourceSelector(syllabusInterval, activityId)],
      (activity, user) => activity && orderExercisesFor(user.membershipId, activity),
    ),
);

export const getStudentHomeworksResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getStudentHomeworksResource',
    { syllabusInterval },
    [getStudentActivitiesResourceSelector(syllabusInterval)],
    (activities) => pickHomeworks(activities),
  ),
);
