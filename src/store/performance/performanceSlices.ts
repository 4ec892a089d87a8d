import { omit } from 'es-toolkit';
import { doublyKeyedResourceReducer } from '@/data/resources/state/resourceReducer';
import type { Activity, ScoringInfo } from '@/model/records/activity';
import type { AppAction } from '../actionTable';
import { byInterval } from '../payloads';

type Dates = { startDate: Date | null; endDate: Date | null };

export interface PerformanceActions {
  STUDENT_PERFORMANCE_PANEL_CHANGE_SELECTED_DATE_INTERVAL: Dates;
}

const noDates: Dates = { startDate: null, endDate: null };

export function startAndEndDateForPerformanceAnalysis(state = noDates, action: AppAction): Dates {
  if (action.type === 'SELECT_SYLLABUS_INTERVAL') return noDates;
  if (action.type !== 'STUDENT_PERFORMANCE_PANEL_CHANGE_SELECTED_DATE_INTERVAL') return state;
  const { startDate, endDate } = action;
  return startDate && endDate ? { startDate, endDate } : state;
}

const fetched = doublyKeyedResourceReducer(
  'studentAccumulatedActivityScoringResource',
  byInterval,
  ({ studentId }) => studentId,
);

/** Keyed by interval and student. What comes with the scoring lies in the two slices below. */
function studentAccumulatedActivityScoringResource(state: ReturnType<typeof fetched> | undefined, action: AppAction) {
  if (action.type !== 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS') return fetched(state, action);
  const plain = { ...action, data: omit(action.data, ['embedded']) };
  return fetched(state, plain);
}

/** Keyed by interval and student. */
function studentAccumulatedScoringActivities(
  state: Record<string, Record<string, Activity[]>> = {},
  action: AppAction,
) {
  if (action.type !== 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS') return state;
  const { data, params } = action;
  const interval = byInterval(params);
  return { ...state, [interval]: { ...state[interval], [params.studentId]: data.embedded?.activities ?? [] } };
}

/** Keyed by student and activity. */
const studentsActivityScoringInfo = (state: Record<string, Record<string, ScoringInfo>> = {}, action: AppAction) =>
  action.type === 'STUDENTACCUMULATEDACTIVITYSCORINGRESOURCE_FETCH_SUCCESS'
    ? { ...state, [action.params.studentId]: action.data.embedded?.scoringInfoByActivityId ?? {} }
    : state;

export const performanceSlices = {
  startAndEndDateForPerformanceAnalysis,
  studentAccumulatedActivityScoringResource,
  studentAccumulatedScoringActivities,
  studentsActivityScoringInfo,
};
