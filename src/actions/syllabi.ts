import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { syllabusAdapter } from '@/model/adapters/syllabusAdapter';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { ask, intoDrive, tell } from './ask';

/**
 * Replaces the whole record at the school. Screens call `saveSteps`: it asks for the newest record, changes that, and
 * sends it with this function. That keeps what other people have planned meanwhile.
 */
export const saveSyllabus =
  (syllabus: Syllabus): Deferred<Promise<Syllabus>> =>
  async (dispatch, getState) => {
    try {
      const address = platformUrl + path`/syllabi/${syllabus.id}`;
      const reply = await ask(getState().user, address, { method: 'PUT', body: syllabusAdapter.toRemote(syllabus) });
      const saved = syllabusAdapter.fromRemote(reply);
      dispatch({ type: 'SYLLABUS_UPDATED', syllabus: saved });
      return saved;
    } catch (error) {
      dispatch({ type: 'SYLLABUS_UPDATED_ERROR', error });
      throw error;
    }
  };

export const requestExportSyllabus = (): Deferred<void> => (dispatch) => {
  dispatch({ type: 'SYLLABUS_EXPORT_REQUESTED' });
};

export const resetExportSyllabus = (): Deferred<void> => (dispatch) => {
  dispatch({ type: 'SYLLABUS_EXPORT_RESET' });
};

/** Resolves with the syllabus and its address in Drive, or with the action that tells the failure. */
export const exportSyllabusToDrive =
  (syllabusId: string, driveAccessToken: string): Deferred<Promise<Syllabus | AppAction>> =>
  async (dispatch, getState) => {
    try {
      const address = platformUrl + path`/syllabi/${syllabusId}/export`;
      const reply = await ask(getState().user, address, intoDrive(driveAccessToken));
      const syllabus = syllabusAdapter.fromRemote(reply);
      dispatch({ type: 'SYLLABUS_EXPORT_SUCCESS', syllabus });
      dispatch(resetExportSyllabus());
      return syllabus;
    } catch (error) {
      return dispatch({ type: 'SYLLABUS_EXPORT_ERROR', error });
    }
  };

/** Exports the syllabi of a school unit. */
export const exportSyllabiToDrive =
  (
    schoolUnitId: string,
    schoolYearIds: string[],
    calendarYear: number,
    driveAccessToken: string,
  ): Deferred<Promise<Response>> =>
  (_, getState) => {
    const { user } = getState();
    const role = user.getChosenRole();
    const { headers, ...asked } = intoDrive(driveAccessToken);
    return tell(user, `${platformUrl}/syllabi-export`, {
      ...asked,
      headers: { ...headers, ...(role && { 'X-Orvana-Active-Role': role }) },
      body: { school_unit_id: schoolUnitId, school_year_ids: schoolYearIds, calendar_year: calendarYear },
    });
  };

export const selectSyllabusInterval = (interval: SyllabusInterval) =>
  ({ type: 'SELECT_SYLLABUS_INTERVAL', interval }) as const;

export const selectedSyllabusChanged = (syllabus: Syllabus) =>
  ({ type: 'SELECTED_SYLLABUS_CHANGED', syllabus }) as const;
