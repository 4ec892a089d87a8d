import { pick } from 'es-toolkit';
import { changeEntries, changeEntry } from '@/common/changes';
import { keyById } from '@/common/keyById';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, isReady, type ResourceState } from '@/data/resources/state/resourceState';
import type { Activity, StudentScoring } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { byInterval, type InInterval } from '../payloads';

type ActivityList = ResourceState<Record<string, Activity>>;
type ActivityLists = Record<string, ActivityList>;

const fetchedByInterval = keyedResourceReducer('activitiesResource', byInterval);

/** What teachers and coordinators see, by interval. */
export function activitiesResource(state: ActivityLists = {}, action: AppAction): ActivityLists {
  switch (action.type) {
    case 'ACTIVITIES_UPSERT_SUCCESS':
      return changeReady(state, action, () => undefined);
    case 'ACTIVITY_SAVED':
      return changeReady(state, action, (list) => save(list, action.homework));
    case 'ACTIVITY_DELETED':
      return changeReady(state, action, makeStale);
    case 'ACTIVITY_EXPORT_SUCCESS':
      return changeReady(state, action, (list) => put(list, action.activities));
    case 'CREATE_ACTIVITY_COPY_SUCCESS':
      return changeReady(state, action, (list) => put(list, [action.activity]));
    case 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS':
      return changeFetched(state, byInterval(action.params), (list) => put(list, getScored(action)));
    default:
      return takeChanges(fetchedByInterval(state, action), action, wholeSchedule);
  }
}

const fetchedBySyllabus = keyedResourceReducer('coordinatorActivitiesResource', ({ syllabusId }) => syllabusId);

/** What coordinators see, by syllabus. */
export function coordinatorActivitiesResource(state: ActivityLists = {}, action: AppAction): ActivityLists {
  const putEach = (activities: Activity[]) =>
    activities.reduce(
      (lists, activity) => changeFetched(lists, activity.syllabusId, (list) => put(list, [activity])),
      state,
    );

  switch (action.type) {
    case 'ACTIVITIES_UPSERT_SUCCESS':
      return action.homeworks.reduce(
        (lists, { syllabusId }) => changeEntry<ActivityList>(lists, syllabusId, () => undefined),
        state,
      );
    case 'ACTIVITY_SAVED':
      return changeFetched(state, action.homework.syllabusId, (list) => save(list, action.homework));
    case 'ACTIVITY_DELETED':
      return changeFetched(state, action.homework.syllabusId, makeStale);
    case 'ACTIVITY_EXPORT_SUCCESS':
      return putEach(action.activities);
    case 'CREATE_ACTIVITY_COPY_SUCCESS':
      return putEach([action.activity]);
    case 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS':
      return putEach(getScored(action));
    default:
      return takeChanges(fetchedBySyllabus(state, action), action, schedule);
  }
}

type Change = (list: ActivityList) => ActivityList | undefined;

const changeReady = (state: ActivityLists, { params }: InInterval, change: Change) =>
  changeEntry(state, byInterval(params), (list) => (isReady(list) ? change(list) : list));

/** A list that is being fetched again is left alone. */
const changeFetched = (state: ActivityLists, key: string, change: Change) =>
  changeEntry(state, key, (list) => (list?.status === 'success' ? change(list) : list));

const put = (list: ActivityList, activities: Activity[]) =>
  changeData(list, (byId) => (activities.length > 0 ? { ...byId, ...keyById(activities) } : byId));

const save = (list: ActivityList, activity: Activity): ActivityList => ({
  ...put(list, [{ ...list.data?.[activity.id], ...activity }]),
  lastUpdated: new Date().toISOString(),
});

/** Whoever asks next fetches again; a fetch under way may not know the change yet and counts no more. */
const makeStale = ({ data }: ActivityList): ActivityList => ({ status: 'initial', data });

const schedule = [
  'accessConfiguration',
  'startDate',
  'endDate',
  'hasExceededDeadline',
  'secondsToStartDate',
  'secondsToEndDate',
] as const;
const wholeSchedule = [...schedule, 'intendedSituation'] as const;

/** The changes of an activity that came back from the service, wherever it is listed. */
function takeChanges(state: ActivityLists, action: AppAction, scheduleFields: readonly (keyof Activity)[]) {
  const take = (id: string, changes: Partial<Activity>) =>
    changeEntries(state, (list) =>
      changeData(list, (byId) => changeEntry(byId, id, (activity) => activity && { ...activity, ...changes })),
    );

  switch (action.type) {
    case 'ACTIVITY_SCHEDULE_EXTENSION_SUCCESS':
    case 'ACTIVITY_SCHEDULE_EDITING_SUCCESS':
    case 'REOPEN_EXAM_SUCCESS':
    case 'ACTIVITY_ENDING_PREMATURELY_SUCCESS':
      return take(action.activity.id, pick(action.activity, [...scheduleFields]));
    case 'ACTIVITY_REPORT_FETCH_SUCCESS': {
      const { delivered, notDelivered } = action.activityReport.assignedStudentsByDeliveryInfo;
      const deliveries = delivered && notDelivered && { assignedStudentsByDeliveryInfo: { delivered, notDelivered } };
      return take(action.activity.id, { ...pick(action.activity, [...wholeSchedule]), ...deliveries });
    }
    case 'ACTIVITY_EXPORT_BY_ID_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['googleDriveUri']));
    case 'ACTIVITY_ACCESS_CONFIGURATION_EDITING_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['accessConfiguration']));
    case 'ACTIVITY_CHANGE_INTENDED_SITUATION_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['intendedSituation']));
    default:
      return state;
  }
}

const getScored = ({ data }: { data: StudentScoring }) => data.embedded?.activities ?? [];
