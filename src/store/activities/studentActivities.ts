import { isEqual } from 'es-toolkit';
import { changeEntries, changeItems } from '@/common/changes';
import { getRunTime, getTick } from '@/common/getTick';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, type ResourceState, writeData } from '@/data/resources/state/resourceState';
import { isExam } from '@/model/activities/kinds';
import { writeEnd, writeStart } from '@/model/activities/lifeCycle';
import type { Activity, ExamSyncData } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { byInterval } from '../payloads';

/** Ids of the activities that the student has handed in. */
export function activityStatus(state: string[] = [], action: AppAction): string[] {
  if (action.type === 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS') {
    const handedIn = action.data.embedded?.handedInActivityIds ?? [];
    return isEqual(state, handedIn) ? state : handedIn;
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
  if (action.type === 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS') {
    return { ...state, ...Object.fromEntries(action.data.map(({ id }) => [id, tick])) };
  }
  const exam = readSyncedExam(action);
  return exam ? { ...state, [exam.examId]: tick } : state;
}

type StudentLists = Record<string, ResourceState<Activity[]>>;

const fetched = keyedResourceReducer('studentActivitiesResource', byInterval);

export function studentActivitiesResource(state: StudentLists = {}, action: AppAction): StudentLists {
  switch (action.type) {
    case 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS': {
      // The copy leaves behind what hangs on the list.
      const plain = { ...action, data: [...action.data] };
      return fetched(state, plain);
    }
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
