import { groupBy, omit, pick } from 'es-toolkit';
import { changeEntries, changeEntry } from '@/common/changes';
import { now } from '@/common/dateUtils';
import { keyById } from '@/common/keyById';
import { readRefusal } from '@/data/network/readRefusal';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, isReady, makeStale, type ResourceState, writeData } from '@/data/resources/state/resourceState';
import { writeEnd, writeStart } from '@/model/activities/lifeCycle';
import type { Activity, StudentScoring } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { byInterval } from '../payloads';

interface ActivityList extends ResourceState<Record<string, Activity>> {
  /** When a coordinator's list was last complete: an ISO time by the school's clock. Stays when the list gets old. */
  wholeAt?: string;
}
type ActivityLists = Record<string, ActivityList>;

const fetchedByInterval = keyedResourceReducer('activitiesResource', byInterval);

/** The activities that a teacher or coordinator has access to, keyed by interval. */
export function activitiesResource(state: ActivityLists = {}, action: AppAction): ActivityLists {
  switch (action.type) {
    case 'ACTIVITIESRESOURCE_FETCH_SUCCESS': {
      const after = fetchedByInterval(state, action);
      return after === state || !action.user?.isCoordinator()
        ? after
        : changeEntry(after, byInterval(action.params), (list) => list && { ...list, wholeAt: now().toISOString() });
    }
    case 'ACTIVITIES_UPSERT_SUCCESS':
      return changeHeld(state, byInterval(action.params), (list) => makeStale(write(list, action.homeworks)));
    case 'ACTIVITY_SAVED':
      return changeHeld(state, byInterval(action.params), (list) =>
        isReady(list) ? save(list, action.homework) : list,
      );
    case 'ACTIVITY_DELETED':
      return changeHeld(state, byInterval(action.params), (list) => remove(list, action.homework.id));
    case 'ACTIVITY_EXPORT_SUCCESS':
      return changeHeld(state, byInterval(action.params), (list) => write(list, action.activities));
    case 'CREATE_ACTIVITY_COPY_SUCCESS':
      return changeHeld(state, byInterval(action.params), (list) => write(list, [action.activity]));
    case 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS':
      return changeFetched(state, byInterval(action.params), (list) => put(list, getScored(action)));
    default:
      return takeChanges(fetchedByInterval(state, action), action, wholeSchedule);
  }
}

const fetchedBySyllabus = keyedResourceReducer('coordinatorActivitiesResource', ({ syllabusId }) => syllabusId);

/** The activities of the syllabi that a coordinator has opened, keyed by syllabus. */
export function coordinatorActivitiesResource(state: ActivityLists = {}, action: AppAction): ActivityLists {
  const changeEach = (activities: Activity[], change: (list: ActivityList, ofSyllabus: Activity[]) => ActivityList) =>
    Object.entries(groupBy(activities, ({ syllabusId }) => syllabusId)).reduce(
      (lists, [syllabusId, ofSyllabus]) => changeHeld(lists, syllabusId, (list) => change(list, ofSyllabus)),
      state,
    );

  switch (action.type) {
    case 'ACTIVITIES_UPSERT_SUCCESS':
      return changeEach(action.homeworks, (list, homeworks) => makeStale(write(list, homeworks)));
    case 'ACTIVITY_SAVED':
      return changeFetched(state, action.homework.syllabusId, (list) => save(list, action.homework));
    case 'ACTIVITY_DELETED':
      return changeHeld(state, action.homework.syllabusId, (list) => remove(list, action.homework.id));
    case 'ACTIVITY_EXPORT_SUCCESS':
      return changeEach(action.activities, write);
    case 'CREATE_ACTIVITY_COPY_SUCCESS':
      return changeEach([action.activity], write);
    case 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS':
      return changeEach(getScored(action), (list, scored) => (list.status === 'success' ? put(list, scored) : list));
    default:
      return takeChanges(fetchedBySyllabus(state, action), action, schedule);
  }
}

type Change = (list: ActivityList) => ActivityList;

const changeHeld = (state: ActivityLists, key: string, change: Change) =>
  changeEntry(state, key, (list) => list && change(list));

/** A list that is being fetched again is left alone. */
const changeFetched = (state: ActivityLists, key: string, change: Change) =>
  changeEntry(state, key, (list) => (list?.status === 'success' ? change(list) : list));

const put = (list: ActivityList, activities: Activity[]) =>
  changeData(list, (byId) => (activities.length > 0 ? { ...byId, ...keyById(activities) } : byId));

/** Puts in what the service has accepted. */
const write = (list: ActivityList, activities: Activity[]) =>
  writeData(list, (byId) => (activities.length > 0 ? { ...byId, ...keyById(activities) } : byId));

const remove = (list: ActivityList, id: string) => makeStale(writeData(list, (byId) => omit(byId, [id])));

/** Makes a list old once an activity in it has ended: delivery rates count it now, but may lack the last hand-ins. */
const afterEnd = (before: ActivityList, list: ActivityList) => (list === before ? list : makeStale(list));

/** Puts in a draft that only the device has. A fetch under way is still used: a new one would not bring it either. */
const save = (list: ActivityList, activity: Activity): ActivityList => ({
  ...put(list, [{ ...list.data?.[activity.id], ...activity }]),
  lastUpdated: new Date().toISOString(),
});

const schedule = [
  'accessConfiguration',
  'startDate',
  'endDate',
  'hasExceededDeadline',
  'secondsToStartDate',
  'secondsToEndDate',
  'countedAt',
] as const;
const wholeSchedule = [...schedule, 'intendedSituation'] as const;

/** Takes over the changes of an activity that came back from the service, wherever it is listed. */
function takeChanges(state: ActivityLists, action: AppAction, scheduleFields: readonly (keyof Activity)[]) {
  /** Makes lists with this activity old: a change that failed may have been made all the same. */
  const doubt = (id: string) => changeEntries(state, (list) => (list.data && id in list.data ? makeStale(list) : list));
  const take = (id: string, changes: Partial<Activity>, putInto = writeData<Record<string, Activity>>) =>
    changeEntries(state, (list) =>
      putInto(list, (byId) => changeEntry(byId, id, (activity) => activity && { ...activity, ...changes })),
    );

  switch (action.type) {
    case 'ACTIVITY_TIMES_CAME':
      return changeEntries(state, (list) => {
        const started = changeData(list, (byId) => changeEntries(byId, writeStart));
        return afterEnd(
          started,
          changeData(started, (byId) => changeEntries(byId, writeEnd)),
        );
      });
    case 'ACTIVITY_ENDING_PREMATURELY_SUCCESS':
      return take(action.activity.id, pick(action.activity, [...scheduleFields]), (list, change) =>
        afterEnd(list, writeData(list, change)),
      );
    case 'ACTIVITY_SCHEDULE_EXTENSION_SUCCESS':
    case 'ACTIVITY_SCHEDULE_EDITING_SUCCESS':
    case 'REOPEN_EXAM_SUCCESS':
      return take(action.activity.id, pick(action.activity, [...scheduleFields]));
    case 'ACTIVITY_REPORT_FETCH_SUCCESS': {
      const { delivered, notDelivered } = action.activityReport.assignedStudentsByDeliveryInfo;
      const deliveries = delivered && notDelivered && { assignedStudentsByDeliveryInfo: { delivered, notDelivered } };
      return take(action.activity.id, { ...pick(action.activity, [...wholeSchedule]), ...deliveries }, changeData);
    }
    case 'ACTIVITY_REPORT_FETCH_FAILED':
      // Somebody else has deleted the activity.
      return readRefusal(action.error).status === 404
        ? changeEntries(state, (list) => (list.data?.[action.activityId] ? remove(list, action.activityId) : list))
        : state;
    case 'ACTIVITY_EXPORT_BY_ID_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['googleDriveUri']));
    case 'ACTIVITY_ACCESS_CONFIGURATION_EDITING_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['accessConfiguration']));
    case 'ACTIVITY_CHANGE_INTENDED_SITUATION_SUCCESS':
      return take(action.activity.id, pick(action.activity, ['intendedSituation']));
    case 'ACTIVITY_DELETION_FAILURE':
    case 'ACTIVITY_SCHEDULE_EDITING_FAILURE':
    case 'ACTIVITY_ACCESS_CONFIGURATION_EDITING_FAILURE':
    case 'ACTIVITY_CHANGE_INTENDED_SITUATION_FAILURE':
      return doubt(action.activityId);
    case 'ACTIVITY_SCHEDULE_EXTENSION_FAILURE':
    case 'REOPEN_EXAM_FAILURE':
      return doubt(action.activity.id);
    case 'ACTIVITY_ENDING_PREMATURELY_FAILURE':
      return doubt(action.homework.id);
    default:
      return state;
  }
}

const getScored = ({ data }: { data: StudentScoring }) => data.embedded?.activities ?? [];
