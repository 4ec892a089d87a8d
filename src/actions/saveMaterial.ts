import {
  getAllMaterialSteps,
  type MaterialContent,
  type MaterialStep,
  nameField,
  withMaterialStep,
} from '@/model/materials/materialSteps';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { Deferred } from '@/store/deferredActions';
import { findSavedMaterial, getMark, getSavedMaterials } from '@/store/materials/savedMaterials';
import { saveSteps } from './writes/saveSteps';
import { now } from './writes/watchTimes';

/** Saves the post of a form. `base` is what the form began with; without it the post is new, and has an id of the device. */
export const saveMaterial =
  (post: ExtraContentDraft, base?: ExtraContentData): Deferred<Promise<unknown>> =>
  (dispatch, getState) => {
    const id = base?.id ?? post.id;
    const saved = findSavedMaterial(getSavedMaterials(getState()), id);
    const { syllabusId } = post;
    const mark = (saved && getMark(saved)) ?? { kind: 'post', syllabusId, ...(base ? { id } : { since: now() }) };

    // A save without an answer may yet arrive: what it wrote is told anew, also where it was taken back.
    const tried = saved?.presses.flatMap(({ status, steps }) => (status ? steps : [])) ?? [];
    const isTried = (step: MaterialStep) => tried.some((one) => nameField(one) === nameField(step));
    const changes = getAllMaterialSteps(putAll(base, tried), post).filter(
      (step) => !base || isTried(step) || withMaterialStep(base, step) !== base,
    );
    return dispatch(saveSteps('material', saved?.id ?? id, [mark, ...changes]));
  };

/** With all that was ever to stand there. */
const putAll = (base: MaterialContent = { attachments: [] }, steps: readonly MaterialStep[]) =>
  steps.reduce((all, step) => (step.kind === 'put' ? withMaterialStep(all, { ...step, isThere: true }) : all), base);
