import { isEqual, union } from 'es-toolkit';
import { changeEntries, changeEntry, changeItems } from '@/common/changes';
import { getRunTime, getTick } from '@/common/getTick';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, isReady, type ResourceState, writeData } from '@/data/resources/state/resourceState';
import { isExam } from '@/model/activities/kinds';
import { writeEnd, writeStart } from '@/model/activities/lifeCycle';
import { layOver } from '@/model/activities/partsOfYear';
import type { Activity, ExamSyncData, StudentActivities } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { byInterval, type InInterval } from '../payloads';
import { bringsStudentActivities } from './bringsStudentActivities';

/** Ids of the activities that the student has handed in. */
export function activityStatus(state: string[] = [], action: AppAction): string[] {
  if (bringsStudentActivities(action)) {
    const handedIn = new Set(action.data.embedded?.handedInActivityIds);
    const listed = new Set(action.data.map(({ id }) => id));
    const after = union(
      state.filter((id) => handedIn.has(id) || !listed.has(id)),
      [...handedIn],
    );
    return isEqual(state, after) ? state : after;
  }
  if (action.type === 'ANSWERS_SUBMIT_SUCCESS' && action.isFinalSubmission && !state.includes(action.activityId)) {
    return [...state, action.activityId];
  }
  return state;
}

/** For each activity the reading of `getTick` at which its `secondsTo…` fields were true. */
export function activitiesFetchTimestampById(state: Record<string, number> = {}, action: AppAction) {
  const tick = getTick();
  if (tick === null) return state;
  if (bringsStudentActivities(action)) {
    return { ...state, ...Object.fromEntries(action.data.map(({ id }) => [id, tick])) };
  }
  const exam = readSyncedExam(action);
  return exam ? { ...state, [exam.examId]: tick } : state;
}

/** How old it is tells the age of its latest part. */
interface StudentList extends ResourceState<Activity[]> {
  /** Of the whole year, as ISO times: when it came, and when it last failed to, unless somebody asks again. */
  year?: Pick<ResourceState, 'lastUpdated' | 'lastFailedAt'>;
}
type StudentLists = Record<string, StudentList>;

const fetched: (state: StudentLists, action: AppAction) => StudentLists = keyedResourceReducer(
  'studentActivitiesResource',
  byInterval,
);

export function studentActivitiesResource(state: StudentLists = {}, action: AppAction): StudentLists {
  switch (action.type) {
    case 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS': {
      const key = byInterval(action.params);
      const after = fetched(state, { ...action, data: put(state[key]?.data, action.data) });
      if (after === state) return state;
      // The reducer of all resources makes a new record.
      const year = action.data.isWhole ? { lastUpdated: after[key]?.lastUpdated } : state[key]?.year;
      return changeEntry(after, key, (list) => list && { ...list, year });
    }
    case 'STUDENT_ACTIVITIES_FOUND':
      return changeEntry(state, byInterval(action.params), (list) => {
        const { isWhole } = action.data;
        if (!isWhole && !isReady(list)) return list;
        return {
          ...list,
          status: list?.status === 'pending' || isReady(list) ? list.status : 'success',
          data: put(list?.data, action.data),
          year: isWhole ? { lastUpdated: new Date().toISOString() } : list?.year,
        };
      });
    case 'STUDENT_ACTIVITY_GONE':
      return changeEntries(state, (list) =>
        changeData(list, (activities) =>
          activities.some(({ id }) => id === action.activityId)
            ? layOver(activities, [], [action.activityId])
            : activities,
        ),
      );
    case 'STUDENT_YEAR_REQUESTED':
      return changeYear(state, action, undefined);
    case 'STUDENT_YEAR_FAILED':
      return changeYear(state, action, new Date().toISOString());
    case 'ACTIVITY_TIMES_CAME':
      // Whether an exam is over is for the status clock alone to say: it would be handed in.
      return changeEach(state, (activity) =>
        isExam(activity) ? writeStart(activity) : writeEnd(writeStart(activity)),
      );
    case 'START_EXAM_SUCCESS':
      return change(state, action.examId, { ...action.exam, ...readSyncData(action.syncData) }, writeData);
    case 'FINISH_ACTIVITY_SUCCESS':
      return change(state, action.activityId, { deliveryStatus: action.deliveryStatus }, writeData);
    default: {
      const exam = readSyncedExam(action);
      return exam ? change(state, exam.examId, readSyncData(exam.syncData)) : fetched(state, action);
    }
  }
}

/** What hangs on the part stays behind. */
const put = (held: Activity[] = [], part: StudentActivities): Activity[] => layOver(held, part, part.goneIds);

const changeYear = (state: StudentLists, { params }: InInterval, lastFailedAt: string | undefined) =>
  changeEntry(
    state,
    byInterval(params),
    (list) => list && { ...list, year: { lastUpdated: list.year?.lastUpdated, lastFailedAt } },
  );

/** An activity stands in the list of each interval that it touches. */
const change = (state: StudentLists, activityId: string, fields: Partial<Activity>, putInto = changeData<Activity[]>) =>
  changeEach(state, (activity) => (activity.id === activityId ? { ...activity, ...fields } : activity), putInto);

const changeEach = (
  state: StudentLists,
  changeOne: (activity: Activity) => Activity,
  putInto = changeData<Activity[]>,
) => changeEntries(state, (list) => putInto(list, (activities) => changeItems(activities, changeOne)));

/** Whatever tells how an exam stands. A refusal may come without it. */
function readSyncedExam(action: AppAction): { examId: string; syncData: ExamSyncData } | null {
  return 'syncData' in action && action.syncData ? { examId: action.examId, syncData: action.syncData } : null;
}

const readSyncData = (syncData: ExamSyncData): Partial<Activity> => ({
  // The exam may have been given more time, or be over by the device's date alone.
  ...((syncData.secondsToEndDate ?? Infinity) > 0 && { hasExceededDeadline: false }),
  deliveryStatus: { ...syncData.activityStatus },
  startDate: syncData.startDate,
  endDate: syncData.endDate,
  secondsToStartDate: syncData.secondsToStartDate,
  secondsToEndDate: syncData.secondsToEndDate,
  secondsToSolutionsAvailable: syncData.secondsToSolutionsAvailable,
  countedAt: new Date(getRunTime()),
});
