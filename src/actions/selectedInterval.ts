import { currentYear } from '@/common/dateUtils';
import { holdsActivity } from '@/data/selectors/listedActivity';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { AppAction } from '@/store/actionTable';
import type { AppState } from '@/store/appReducer';

export class MissingIntervalError extends Error {
  override name = 'MissingIntervalError';
}

/** The lists of the selected interval take the outcome of a write. Without one nothing is sent. */
export function requireInterval(state: AppState, message = 'No syllabus interval is currently selected') {
  const syllabusInterval = getSelectedSyllabusInterval(state);
  if (!syllabusInterval) throw new MissingIntervalError(message);
  return { syllabusInterval };
}

/** For what is asked before any interval is known: this calendar year. */
export function getIntervalOrYear(state: AppState): SyllabusInterval {
  const calendarYear = currentYear();
  const [startDate, endDate] = [new Date(calendarYear, 0, 1), new Date(calendarYear + 1, 0, 1)];
  const year = { displayName: String(calendarYear), calendarYear, startDate, endDate, syllabusIds: [] };
  return getSelectedSyllabusInterval(state) ?? year;
}

/** Finds the interval whose list holds an activity, or something else: another one may be selected by now. */
export function createIntervalFinder(state: AppState, holds = holdsActivity) {
  const selected = getIntervalOrYear(state);
  const intervals = [selected, ...(getRoleSyllabusIntervalsResource(state).data ?? [])];
  return (id: string) => intervals.find((interval) => holds(state, interval, id)) ?? selected;
}

/** A write that failed resolves with the action that told it. Only a missing interval, the caller's fault, rejects. */
export function endInFailure(failure: AppAction, error: unknown): AppAction {
  if (error instanceof MissingIntervalError) throw error;
  return failure;
}
