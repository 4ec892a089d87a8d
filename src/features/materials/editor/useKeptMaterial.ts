import { useOpenForm } from '@/kit/forms/useOpenForm';
import { getMaterialSteps } from '@/model/materials/materialSteps';
import type { AppState } from '@/store/appReducer';
import { isMaterial, type OpenMaterial } from '@/store/forms/openForms';
import { useAppDispatch, useGetState } from '@/store/hooks';
import type { ExtraContentCreationProps } from './ExtraContentCreationScene';

/** Where a post was begun: there its text comes back. */
const getPlace = ({ action, baseExtraContent, ...props }: ExtraContentCreationProps) =>
  [
    ...[action, props.extraContentType, props.syllabusId, props.accessedFromChapterId, props.studentGroupId],
    ...(baseExtraContent ? [baseExtraContent.id] : []),
  ].join('/');

/** An earlier version named the place by the date of the post, too. */
const getPlaces = (props: ExtraContentCreationProps) => [
  getPlace(props),
  `${getPlace(props)}/${Number(props.baseExtraContent?.updatedAt)}`,
];

const findMaterial = ({ openForms }: AppState, places: readonly string[]) =>
  places.flatMap((place) => openForms[place] ?? []).find(isMaterial);

/** Nothing where the school has got all of it since. */
export function findKeptMaterial(state: AppState, props: ExtraContentCreationProps) {
  const kept = findMaterial(state, getPlaces(props));
  const { draft, base, entries = [] } = kept ?? {};
  const isWhole = entries.every(({ status }) => status === 'success');
  return draft && base && isWhole && getMaterialSteps(base, draft).length === 0 ? undefined : kept;
}

/** A post lies on the device while its teacher writes it, and once it was sent, until the school has it. */
export function useKeptMaterial(
  props: ExtraContentCreationProps,
  hasChanges: boolean,
  getMaterial: () => OpenMaterial,
) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const place = getPlace(props);
  /** A new post may have arrived after its teacher heard that it was not saved. */
  const findArrived = (id: string) => {
    const { draft, base } = findMaterial(getState(), [place]) ?? {};
    return draft?.id === id ? base : undefined;
  };
  const form = useOpenForm(() => {
    const material = getMaterial();
    if (!hasChanges && !material.isSent) return;
    const base = material.base ?? findArrived(material.draft.id);
    dispatch({ type: 'FORM_KEPT', place, form: { ...material, base } });
  });
  return {
    findArrived,
    keep: form.keep,
    end: form.end,
    forget() {
      for (const one of getPlaces(props)) dispatch({ type: 'FORM_KEPT', place: one });
    },
  };
}
