import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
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

/** A write that failed resolves with the action that told it. Only a missing interval, the caller's fault, rejects. */
export function endInFailure(failure: AppAction, error: unknown): AppAction {
  if (error instanceof MissingIntervalError) throw error;
  return failure;
}
