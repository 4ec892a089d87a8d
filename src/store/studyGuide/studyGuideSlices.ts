import { changeEntries, changeEntry, changeItems } from '@/common/changes';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { makeStale, type ResourceState, writeData } from '@/data/resources/state/resourceState';
import type { StudyGuideReport, StudyPlan, StudyPlanActivity } from '@/model/records/materials';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { AppAction } from '../actionTable';
import { byInterval, type Failed, type Nothing } from '../payloads';

export interface StudyGuideActions {
  CREATE_STUDY_PLAN_SUCCESS: { syllabusInterval: SyllabusInterval; studyPlan: StudyPlan };
  MARK_ACTIVITY_AS_DONE_REQUEST: { activityId: string };
  MARK_ACTIVITY_AS_DONE_SUCCESS: { syllabusInterval: SyllabusInterval; activityId: string };
  MARK_ACTIVITY_AS_DONE_FAILED: Failed & { activityId: string };
  MARK_ACTIVITY_AS_DONE_RESET_STATUS: Nothing;
}

type Reports = Record<string, ResourceState<StudyGuideReport[]>>;

const fetched = keyedResourceReducer('studyGuideReportsResource', byInterval);

/** The reports lie in no order: whoever shows them sorts them by their week. */
export function studyGuideReportsResource(state: Reports = {}, action: AppAction): Reports {
  const change = (interval: SyllabusInterval, update: (reports: StudyGuideReport[]) => StudyGuideReport[]) =>
    changeEntry(state, interval.displayName, (entry) => entry && writeData(entry, update));

  switch (action.type) {
    case 'CREATE_STUDY_PLAN_SUCCESS':
      return change(action.syllabusInterval, (reports) => putStudyPlan(reports, action.studyPlan));
    case 'MARK_ACTIVITY_AS_DONE_SUCCESS':
      return change(action.syllabusInterval, (reports) =>
        changeItems(reports, (report) => markAsDone(report, action.activityId)),
      );
    case 'MARK_ACTIVITY_AS_DONE_FAILED':
      // The school may have marked the activity all the same, so the reports are fetched again.
      return changeEntries(state, makeStale);
    default:
      return fetched(state, action);
  }
}

/** Puts a plan into the report of its week. If the week has several reports, only the first one stays. */
function putStudyPlan(reports: StudyGuideReport[], studyPlan: StudyPlan) {
  const report = reports.find(({ weekEndDate }) => weekEndDate === studyPlan.endDate);
  if (!report) return reports;
  return [...reports.filter(({ weekEndDate }) => weekEndDate !== studyPlan.endDate), { ...report, studyPlan }];
}

function markAsDone(report: StudyGuideReport, activityId: string): StudyGuideReport {
  const { studyPlan } = report;
  if (!studyPlan) return report;
  const mark = (activity: StudyPlanActivity) =>
    activity.activityId === activityId ? { ...activity, isMarkedAsDone: true } : activity;
  const activitiesByWeekDay = changeEntries(studyPlan.activitiesByWeekDay, (ofDay) => changeItems(ofDay, mark));
  if (activitiesByWeekDay === studyPlan.activitiesByWeekDay) return report;
  return { ...report, studyPlan: { ...studyPlan, activitiesByWeekDay } };
}

interface MarkAsDoneStatus {
  saving: boolean;
  success: boolean;
  error: unknown;
  /** The activity that was marked last. */
  activityId: string | null;
}

const nothingMarked: MarkAsDoneStatus = { saving: false, success: false, error: false, activityId: null };

/** Only the activity that was marked last counts: the outcome for an earlier one may still arrive after that. */
export function markActivityAsDoneRequestStatus(state = nothingMarked, action: AppAction): MarkAsDoneStatus {
  switch (action.type) {
    case 'MARK_ACTIVITY_AS_DONE_REQUEST':
      return { saving: true, success: false, error: null, activityId: action.activityId };
    case 'MARK_ACTIVITY_AS_DONE_SUCCESS':
      if (action.activityId !== state.activityId) return state;
      return { ...state, saving: false, success: true, error: null };
    case 'MARK_ACTIVITY_AS_DONE_FAILED':
      if (action.activityId !== state.activityId) return state;
      return { ...state, saving: false, success: false, error: action.error };
    case 'MARK_ACTIVITY_AS_DONE_RESET_STATUS':
      return nothingMarked;
    default:
      return state;
  }
}

export const studyGuideSlices = { markActivityAsDoneRequestStatus, studyGuideReportsResource };
