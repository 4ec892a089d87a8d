import { defaultFilterKey } from '@/model/activities/homeworkFilters';
import type { ActivityReport } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { homeworks, homeworksEndStatus } from './homeworks';
import { openSchedules } from './openSchedules';
import { activitiesFetchTimestampById, activityStatus, studentActivitiesResource } from './studentActivities';
import { activitiesResource, coordinatorActivitiesResource } from './teacherActivities';

const activityReports = (state: Record<string, ActivityReport> = {}, action: AppAction) =>
  action.type === 'ACTIVITY_REPORT_FETCH_SUCCESS'
    ? { ...state, [action.activityReport.activityId]: action.activityReport }
    : state;

/** Which activities the class follow-up lists. */
const selectedHomeworkFilterKey = (state: string = defaultFilterKey, action: AppAction) =>
  action.type === 'SELECT_HOMEWORK_VISIBILITY_FILTER' ? action.selectedFilterKey : state;

export const activitySlices = {
  activitiesFetchTimestampById,
  activitiesResource,
  activityReports,
  activityStatus,
  coordinatorActivitiesResource,
  homeworks,
  homeworksEndStatus,
  openSchedules,
  selectedHomeworkFilterKey,
  studentActivitiesResource,
};
