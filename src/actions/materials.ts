/*
 * Creates, changes, deletes and marks as seen the extra materials of a syllabus. Each action takes
 * the selected interval from the state, sends its request and dispatches the outcome with that
 * interval as `params`. A failed create or update is dispatched and thrown again, so both the
 * store and the caller learn of it. Deleting and marking as seen end differently, as noted at
 * their catch blocks.
 */
import { platformUrl } from '@/common/addresses';
import { RequestError } from '@/common/RequestError';
import { path } from '@/data/network/address';
import { extraContentAdapter } from '@/model/adapters/extraContentAdapter';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { ask, jsonType, tell } from './ask';
import { endInFailure, requireInterval } from './selectedInterval';

const addressOf = ({ id }: Pick<ExtraContentData, 'id'>) => platformUrl + path`/extra-contents/${id}`;

/**
 * Sends the whole record, as `updateExtraContent` does. Screens call `saveMaterial` instead, which keeps what was
 * changed on other devices.
 */
export const saveExtraContent =
  (content: ExtraContentDraft): Deferred<Promise<ExtraContentData>> =>
  async (dispatch, getState) => {
    try {
      // Read inside the `try`, so that an error thrown here is also dispatched as a failed create.
      const params = requireInterval(getState());
      const body = extraContentAdapter.toRemote(content);
      const reply = await ask(getState().user, `${platformUrl}/extra-contents`, { method: 'POST', body });
      // The store and the caller get the school's version of the record, not the draft that was
      // sent.
      const data = extraContentAdapter.fromRemote(reply);
      dispatch({ type: 'CREATE_EXTRA_CONTENT_SUCCESS', data, params });
      return data;
    } catch (error) {
      dispatch({ type: 'CREATE_EXTRA_CONTENT_ERROR', error });
      throw error;
    }
  };

export const updateExtraContent =
  (content: ExtraContentDraft): Deferred<Promise<ExtraContentData>> =>
  async (dispatch, getState) => {
    try {
      const params = requireInterval(getState(), "Can't get syllabus interval: syllabus interval not in state");
      const body = extraContentAdapter.toRemote(content, true);
      const reply = await ask(getState().user, addressOf(content), { method: 'PUT', body });
      const data = extraContentAdapter.fromRemote(reply);
      dispatch({ type: 'UPDATE_EXTRA_CONTENT_SUCCESS', data, params });
      return data;
    } catch (error) {
      // The id tells the reducers which existing material failed to change.
      dispatch({ type: 'UPDATE_EXTRA_CONTENT_ERROR', extraContentId: content.id, error });
      throw error;
    }
  };

/**
 * A material that is gone already is no failure. Screens call `deleteMaterial` instead, which also deletes a second
 * copy that an unanswered save may still bring.
 */
export const removeExtraContent =
  (extraContent: ExtraContentData): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    // Read before the `try`, since both outcomes below need `params`. If this throws, no action is
    // dispatched and no request goes out.
    const params = requireInterval(getState());
    try {
      await tell(getState().user, addressOf(extraContent), { method: 'DELETE', headers: jsonType });
      dispatch({ type: 'DELETE_EXTRA_CONTENT_SUCCESS', data: extraContent, params });
    } catch (error) {
      // Dispatched for a 404 too, with the material and the interval, so the reducers can tell
      // from the error that it is gone and drop it from its chapter.
      dispatch({ type: 'DELETE_EXTRA_CONTENT_ERROR', data: { error, extraContent }, params });
      // Only a 404 ends quietly. A lost reply has no such status, so it is thrown, and a second
      // attempt that meets a 404 then resolves.
      if (!(error instanceof RequestError && error.status === 404)) throw error;
    }
  };

/** Records that the student has seen a teacher's post, unless that is recorded already. */
export const saveExtraContentView =
  (extraContent: ExtraContentData): Deferred<Promise<ExtraContentData | AppAction>> =>
  async (dispatch, getState) => {
    // Any object counts, even an empty one, and then neither an action nor a request follows.
    if (extraContent.studentExtraContentView) return extraContent;
    dispatch({ type: 'MARK_VIEW_EXTRA_CONTENT_REQUESTED', extraContent });
    try {
      const params = requireInterval(getState());
      await tell(getState().user, `${addressOf(extraContent)}/mark-viewed`, { method: 'POST' });
      dispatch({ type: 'MARK_VIEW_EXTRA_CONTENT_SUCCESS', data: extraContent, params });
      // This is the object that was passed in, with its view still unset. The change reaches the
      // store through the action above.
      return extraContent;
    } catch (error) {
      // The result can be an action instead of the material, so a caller must not take a resolved
      // promise for a recorded view.
      return endInFailure(dispatch({ type: 'MARK_VIEW_EXTRA_CONTENT_ERROR', error }), error);
    }
  };
