import { changeItems } from '@/common/changes';
import { basicResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, makeStale, type ResourceState, writeData } from '@/data/resources/state/resourceState';
import type { SchoolPlannedWeek, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { areSyllabusIntervalsEquivalent } from '@/model/syllabi/intervals';
import type { AppAction } from '../actionTable';

const fetchedSyllabi = basicResourceReducer('syllabiResource');

function syllabiResource(state: ResourceState<Syllabus[]> | undefined, action: AppAction): ResourceState<Syllabus[]> {
  const resource = fetchedSyllabi(state, action);
  // The save may have arrived all the same, so the syllabi are fetched again.
  if (action.type === 'SYLLABUS_UPDATED_ERROR') return makeStale(resource);
  if (action.type !== 'SYLLABUS_EXPORT_SUCCESS' && action.type !== 'SYLLABUS_UPDATED') return resource;
  const { syllabus } = action;
  return writeData(resource, (syllabi) => changeItems(syllabi, (held) => (held.id === syllabus.id ? syllabus : held)));
}

const fetchedIntervals = basicResourceReducer('syllabusIntervalsResource');

/** Keeps the same list if the same intervals come again: after a new list, most selectors would work anew. */
function syllabusIntervalsResource(
  state: ResourceState<SyllabusInterval[]> | undefined,
  action: AppAction,
): ResourceState<SyllabusInterval[]> {
  const next = fetchedIntervals(state, action);
  const held = state?.data;
  return held && next !== state
    ? changeData(next, (received) => (areSyllabusIntervalsEquivalent(held, received) ? held : received))
    : next;
}

const fetchedWeeks = basicResourceReducer('schoolPlannedWeeksResource');

function schoolPlannedWeeksResource(
  state: ResourceState<SchoolPlannedWeek[]> = { status: 'initial', data: [] },
  action: AppAction,
): ResourceState<SchoolPlannedWeek[]> {
  if (action.type !== 'SCHOOL_PLANNED_WEEKS_UPDATED_REQUESTED_SUCCESS') return fetchedWeeks(state, action);
  const { schoolPlannedWeek: added } = action;
  const others = state.data?.filter(
    ({ year, schoolUnitId }) => year !== added.year || schoolUnitId !== added.schoolUnitId,
  );
  return { ...state, status: 'success', data: [...(others ?? []), added] };
}

const noExport = { exportError: false, exporting: false };

/** The export of a syllabus to Drive. */
function syllabiStatus(state = noExport, action: AppAction) {
  switch (action.type) {
    case 'SYLLABUS_EXPORT_REQUESTED':
      return { exportError: false, exporting: true };
    case 'SYLLABUS_EXPORT_RESET':
      return noExport;
    case 'SYLLABUS_EXPORT_ERROR':
      return { exportError: true, exporting: false };
    default:
      return state;
  }
}

/** Null while the user has chosen none: the default interval holds. */
function selectedSyllabusInterval(state: SyllabusInterval | null = null, action: AppAction) {
  if (action.type === 'SELECT_SYLLABUS_INTERVAL') return action.interval;
  return action.type === 'USER_ACTIVE_ROLE_SWITCH' ? null : state;
}

/** The school year that was chosen for the lists of plans and for a coordinator's lists; null without a choice. */
function selectedSchoolYearId(state: string | null = null, action: AppAction) {
  switch (action.type) {
    case 'SELECT_SYLLABUS_INTERVAL':
    case 'USER_ACTIVE_ROLE_SWITCH':
      return null;
    case 'SELECT_SCHOOL_YEAR':
      return action.year;
    case 'SELECTED_SYLLABUS_CHANGED':
      return action.syllabus.schoolYearId;
    default:
      return state;
  }
}

/** Keyed by calendar year. */
const selectedSyllabusIdByYear = (state: Record<string, string> = {}, action: AppAction) =>
  action.type === 'SELECTED_SYLLABUS_CHANGED' ? { ...state, [action.syllabus.year]: action.syllabus.id } : state;

export const syllabusSlices = {
  schoolPlannedWeeksResource,
  selectedSchoolYearId,
  selectedSyllabusIdByYear,
  selectedSyllabusInterval,
  syllabiResource,
  syllabiStatus,
  syllabusIntervalsResource,
};
