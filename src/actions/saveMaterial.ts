import { now } from '@/common/dateUtils';
import { MissingRecordError } from '@/common/invariant';
import {
  getAllMaterialSteps,
  isDeletion,
  type MaterialContent,
  type MaterialStep,
  nameField,
  withMaterialStep,
} from '@/model/materials/materialSteps';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { Deferred } from '@/store/deferredActions';
import { findSavedMaterial, getMark, getSavedMaterials } from '@/store/materials/savedMaterials';
import { requireInterval } from './selectedInterval';
import { saveSteps } from './writes/saveSteps';
import { changePresses } from './writes/stepsInStore';

/**
 * Saves the post of a form. `base` is the post that the form began with. A new post has no `base`, and its id was made
 * by the device.
 */
export const saveMaterial =
  (post: ExtraContentDraft, base?: ExtraContentData): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const id = base?.id ?? post.id;
    const saved = findSavedMaterial(getSavedMaterials(getState()), id);
    const { syllabusId } = post;
    const mark = (saved && getMark(saved)) ?? {
      kind: 'post',
      syllabusId,
      ...(base ? { id } : { since: now().getTime() }),
    };

    // A save without an answer may yet arrive: each field that it wrote is sent again, even if `post` and `base` agree.
    const tried = saved?.presses.flatMap(({ status, steps }) => (status ? steps : [])) ?? [];
    const isTried = (step: MaterialStep) => tried.some((one) => nameField(one) === nameField(step));
    const changes = getAllMaterialSteps(putAll(base, tried), post).filter(
      (step) => !base || isTried(step) || withMaterialStep(base, step) !== base,
    );
    try {
      await dispatch(saveSteps('material', saved?.id ?? id, [mark, ...changes]));
    } catch (error) {
      if (base && error instanceof MissingRecordError) dispatch(hide(base));
      throw error;
    }
  };

/** Takes a post from its classes, and also any copy of it that a late request brings. */
export const deleteMaterial =
  (post: ExtraContentData): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const saved = findSavedMaterial(getSavedMaterials(getState()), post.id);
    const id = saved?.id ?? post.id;
    // A save without an answer may bring a second copy of the post. By `since`, the time of the first save, that copy
    // is found and deleted, too.
    const since = saved?.presses.some(({ status }) => status) ? getMark(saved)?.since : undefined;
    const deletion: MaterialStep = { kind: 'post', syllabusId: post.syllabusId, id: post.id, since, isDeleted: true };
    try {
      await dispatch(saveSteps('material', id, [deletion]));
      dispatch(hide(post));
    } catch (error) {
      // The teacher has heard that the post is still there: the app must not delete it later by itself.
      dispatch(
        changePresses('material', id, (press) =>
          press.status === 'given back' && isDeletion(press.steps) ? [] : [press],
        ),
      );
      throw error;
    }
  };

/** For a post that the school no longer has. */
const hide =
  (data: ExtraContentData): Deferred<void> =>
  (dispatch, getState) => {
    dispatch({ type: 'DELETE_EXTRA_CONTENT_SUCCESS', data, params: requireInterval(getState()) });
  };

/**
 * Adds to `base` each class and attachment that the steps have put into the post or taken out. The new post is compared
 * with the result, so that `saveMaterial` sends each of them again.
 */
const putAll = (base: MaterialContent = { attachments: [] }, steps: readonly MaterialStep[]) =>
  steps.reduce((all, step) => (step.kind === 'put' ? withMaterialStep(all, { ...step, isThere: true }) : all), base);
