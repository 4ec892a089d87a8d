import { requireInterval } from '@/actions/selectedInterval';
import { inSession } from '@/actions/writes/bringSteps';
import { saveSteps } from '@/actions/writes/saveSteps';
import { renewActivityReports } from '@/data/graphql/renewActivityReports';
import { activitiesRequestQueue } from '@/data/network/requestQueue';
import { getPlaceInClass } from '@/data/selectors/placeInClass';
import { getIdInClass } from '@/model/activities/classHomework';
import type { Activity, KeptActivity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import type { SavedSteps } from '@/store/writes/steps';
import { deleteRemote, fetchRemote, fetchSince, removeFromState } from './activities';

/** Deletes an activity, but only after any save that is under way, which would bring it back. */
export const deleteHomework =
  (activity: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const step = findStep(getState(), activity.id);
      if (step) {
        await dispatch(saveSteps('homework', step.draftId, [{ ...step, homework: null }]));
      } else {
        await activitiesRequestQueue(() => inSession(dispatch, deleteAtSchool(activity)));
      }
    } catch (error) {
      dispatch({ type: 'ACTIVITY_DELETION_FAILURE', activityId: activity.id });
      throw error;
    }
    // The app forgets earlier saves that had no reply. If one of them still brings a draft back, the app doesn't delete
    // the draft again: a class may have got it by then.
    dispatch({ type: 'WRITE_CHANGED', place: activity.id });
    dispatch(renewIds(activity));
    dispatch(removeFromState(activity));
    renewActivityReports();
  };

const deleteAtSchool =
  (activity: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    // The user is read first: while the app asks the school, somebody else may sign in.
    const { user } = getState();
    if (activity.isDraft) await dispatch(refuseWhatWasGiven(activity));
    await deleteRemote(user, activity.id);
  };

/** Finds the step that gave a class the activity in the last minutes: a request from then may yet bring it back. */
const findStep = ({ writes }: AppState, id: string) =>
  Object.values(writes)
    .flatMap(({ saved }) => (saved?.kind === 'homework' ? (saved as SavedSteps<'homework'>).presses : []))
    .flatMap(({ steps }) => steps)
    .find(({ idInClass }) => idInClass === id);

/**
 * Gives the draft's next homework in this class a new id. Students' devices keep their answers to the deleted homework,
 * and would show them in the next one if it had the same id.
 */
const renewIds =
  ({ id, studentGroupId }: Activity): Deferred<void> =>
  (dispatch, getState) => {
    if (!studentGroupId) return;
    const { homeworks, openSchedules } = getState();
    const draft = Object.values(homeworks).find(
      (one) => one.isDraft && getPlaceInClass(getState(), one.id, studentGroupId).idInClass === id,
    );
    if (!draft) return;
    const idsByClass = { ...openSchedules[draft.id]?.idsByClass, [studentGroupId]: getIdInClass(id, studentGroupId) };
    dispatch({ type: 'SCHEDULE_CHANGED', templateId: draft.id, schedule: { idsByClass } });
  };

/** Rejects if a class has got the draft from another device meanwhile: its students may have answered. */
const refuseWhatWasGiven =
  (draft: Activity): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { homeworks: heldAtRequest, user } = getState();
    const find = (found: readonly KeptActivity[]) => found.find(({ id }) => id === draft.id);
    const theirs = find(await dispatch(fetchSince([draft]))) ?? find(await dispatch(fetchRemote(user.token)));
    if (!theirs || theirs.isDraft) return;
    const params = requireInterval(getState());
    dispatch({ type: 'ACTIVITIES_UPSERT_SUCCESS', homeworks: [theirs], heldAtRequest, params });
    throw new Error('A class has got this draft');
  };
