import { platformUrl } from '@/common/addresses';
import { requireRecord } from '@/common/invariant';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { syllabi as resources } from '@/data/resources/configs/syllabi';
import { syllabusAdapter } from '@/model/adapters/syllabusAdapter';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { isSamePlan, type PlanEdit, withPlanEdits } from '@/model/syllabi/planEdits';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { ask, longestExport, tell } from './ask';

const forDrive = (driveAccessToken: string) => ({ 'X-Google-Drive-Access-Token': driveAccessToken });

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

/**
 * Saves what somebody has planned, and nothing else: the steps go over what the school holds now, with all that
 * colleagues have saved meanwhile. `plan` is how the steps have left the plan on screen.
 */
export const savePlanEdits =
  (plan: Syllabus, edits: readonly PlanEdit[]): Deferred<Promise<Syllabus>> =>
  async (dispatch, getState) => {
    // Not by way of the store: there nobody could tell whether the list is new or the fetch has failed.
    const read = async () => {
      const syllabi = await resources.syllabiResource.getter(getState().user, {});
      return requireRecord(
        syllabi.find(({ id }) => id === plan.id),
        'The plan to be saved has left the school',
      );
    };
    const held = await read();
    // An earlier attempt may have arrived without a reply.
    const next = isSamePlan(held, plan) ? held : withPlanEdits(held, edits);
    try {
      return await dispatch(saveSyllabus(next));
    } catch (error) {
      if (readRefusal(error).status) throw error;
      const syllabus = await read().catch(() => held);
      if (syllabus === held || !isSamePlan(syllabus, next)) throw error;
      dispatch({ type: 'SYLLABUS_UPDATED', syllabus });
      return syllabus;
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
      const asked = { method: 'POST', timeout: longestExport, headers: forDrive(driveAccessToken) };
      const reply = await ask(getState().user, platformUrl + path`/syllabi/${syllabusId}/export`, asked);
      const syllabus = syllabusAdapter.fromRemote(reply);
      dispatch({ type: 'SYLLABUS_EXPORT_SUCCESS', syllabus });
      dispatch(resetExportSyllabus());
      return syllabus;
    } catch (error) {
      return dispatch({ type: 'SYLLABUS_EXPORT_ERROR', error });
    }
  };

/** Those of a school unit. */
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
    return tell(user, `${platformUrl}/syllabi-export`, {
      method: 'POST',
      timeout: longestExport,
      headers: { ...forDrive(driveAccessToken), ...(role && { 'X-Orvana-Active-Role': role }) },
      body: { school_unit_id: schoolUnitId, school_year_ids: schoolYearIds, calendar_year: calendarYear },
    });
  };

export const selectSyllabusInterval = (interval: SyllabusInterval) =>
  ({ type: 'SELECT_SYLLABUS_INTERVAL', interval }) as const;

export const selectedSyllabusChanged = (syllabus: Syllabus) =>
  ({ type: 'SELECTED_SYLLABUS_CHANGED', syllabus }) as const;
