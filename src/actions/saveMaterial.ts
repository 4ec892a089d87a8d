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

/** Saves the post of a form. `base` is what the form began with; without it the post is new, and has an id of the device. */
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

    // A save without an answer may yet arrive: what it wrote is told anew, also where it was taken back.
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

/** Takes a post from its classes, and also what a late request brings of it once more. */
export const deleteMaterial =
  (post: ExtraContentData): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const saved = findSavedMaterial(getSavedMaterials(getState()), post.id);
    const id = saved?.id ?? post.id;
    // Where each save had its answer, the same words are a post that was written anew.
    const since = saved?.presses.some(({ status }) => status) ? getMark(saved)?.since : undefined;
    const deletion: MaterialStep = { kind: 'post', syllabusId: post.syllabusId, id: post.id, since, isDeleted: true };
    try {
      await dispatch(saveSteps('material', id, [deletion]));
      dispatch(hide(post));
    } catch (error) {
      // Its teacher has heard that it is still there: the app deletes nothing by itself.
      dispatch(
        changePresses('material', id, (press) =>
          press.status === 'given back' && isDeletion(press.steps) ? [] : [press],
        ),
      );
      throw error;
    }
  };

/** The school no longer has it. */
const hide =
  (data: ExtraContentData): Deferred<void> =>
  (dispatch, getState) => {
    dispatch({ type: 'DELETE_EXTRA_CONTENT_SUCCESS', data, params: requireInterval(getState()) });
  };

/** With all that was ever to stand there. */
const putAll = (base: MaterialContent = { attachments: [] }, steps: readonly MaterialStep[]) =>
  steps.reduce((all, step) => (step.kind === 'put' ? withMaterialStep(all, { ...step, isThere: true }) : all), base);
