import { useOpenForm } from '@/kit/forms/useOpenForm';
import { getMaterialSteps, nameField, withMaterialStep } from '@/model/materials/materialSteps';
import type { ExtraContentData } from '@/model/records/materials';
import type { AppState } from '@/store/appReducer';
import { isMaterial, type OpenMaterial } from '@/store/forms/openForms';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { findSavedMaterial, getSavedMaterials } from '@/store/materials/savedMaterials';
import { isOnItsWay } from '@/store/writes/steps';
import type { ExtraContentCreationProps } from './ExtraContentCreationScene';

/** Where a post was begun: there its text comes back. */
export function getPlace({ action, baseExtraContent, ...props }: ExtraContentCreationProps) {
  const place = [action, props.extraContentType, props.syllabusId, props.accessedFromChapterId, props.studentGroupId];
  return (baseExtraContent ? [...place, baseExtraContent.id] : place).join('/');
}

/** Several new ones may lie there. One that is on its way is written no more: whoever opens the form begins the next. */
export function findKeptMaterial(state: AppState, props: ExtraContentCreationProps) {
  const place = `${getPlace(props)}/`;
  const saved = getSavedMaterials(state);
  const isBeingSaved = ({ draft, base }: OpenMaterial) =>
    !base && findSavedMaterial(saved, draft.id)?.presses.some(isOnItsWay);
  const [kept] = Object.entries(state.openForms).flatMap(([key, form]) => {
    if (!isMaterial(form) || !`${key}/`.startsWith(place) || isBeingSaved(form)) return [];
    const material = layOverNewest(form, props);
    return material ? [{ ...material, key }] : [];
  });
  return kept;
}

/** What was changed in a post gives way to what was saved there since. Nothing where the school has got all of it. */
function layOverNewest(kept: OpenMaterial, { action, baseExtraContent }: ExtraContentCreationProps) {
  const { draft, base, entries = [] } = kept;
  const atSchool = action === 'update' ? baseExtraContent : undefined;
  // An earlier version did not keep what it was made from.
  if (!base) return atSchool && Number(atSchool.updatedAt) !== Number(draft.updatedAt) ? undefined : kept;
  const newest = atSchool && atSchool.updatedAt > base.updatedAt ? atSchool : base;
  const theirs = getMaterialSteps(base, newest).map(nameField);
  const steps = getMaterialSteps(base, draft).filter((step) => !theirs.includes(nameField(step)));
  const unfinished = entries.filter(({ status }) => status !== 'success');
  if (steps.length + unfinished.length === 0) return undefined;
  const next = steps.reduce(withMaterialStep, { ...draft, ...newest });
  return { ...kept, draft: next, base: newest, entries: [...next.attachments, ...unfinished] };
}

interface KeptMaterial {
  key: string;
  base?: ExtraContentData;
  hasChanges: boolean;
  getForm(): Omit<OpenMaterial, 'base'>;
}

/** A post lies on the device while its teacher writes it, and once it was sent, until the school has it. */
export function useKeptMaterial({ key, base, hasChanges, getForm }: KeptMaterial) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  /** What the school holds of it: a new post may have arrived after its teacher heard that it was not saved. */
  const findBase = () => {
    const kept = getState().openForms[key];
    return base ?? (kept && isMaterial(kept) ? kept.base : undefined);
  };
  const { keep, end } = useOpenForm(() => {
    if (hasChanges) dispatch({ type: 'FORM_KEPT', place: key, form: { ...getForm(), base: findBase() } });
  }, hasChanges);
  return { findBase, keep, end, forget: () => dispatch({ type: 'FORM_KEPT', place: key }) };
}
