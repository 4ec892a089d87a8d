import { isEqual } from 'es-toolkit';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ExtraContentData } from '@/model/records/materials';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { isMaterial } from '@/store/forms/openForms';
import { findSavedMaterial, getSavedMaterials } from '@/store/materials/savedMaterials';
import { triggerNotification } from '@/store/notifications/notification';
import { requireInterval } from './selectedInterval';

/** Brings the lists and forms of this device up to date with a post at the school, which was saved here as `id`. */
export const showArrivedMaterial =
  (id: string, post: ExtraContentData, isAwaited: boolean): Deferred<void> =>
  (dispatch, getState) => {
    const state = getState();
    const held = findInLists(state, post);
    if (!held.every((one) => isEqual(one, post))) {
      const type = held.every(Boolean) ? 'UPDATE_EXTRA_CONTENT_SUCCESS' : 'CREATE_EXTRA_CONTENT_SUCCESS';
      dispatch({ type, data: post, params: requireInterval(state) });
    }
    const [open] = Object.entries(state.openForms).flatMap(([place, form]) =>
      isMaterial(form) && form.draft.id === id && !form.base ? [{ place, form }] : [],
    );
    if (!open) return;
    const { presses = [] } = findSavedMaterial(getSavedMaterials(state), id) ?? {};
    // The teacher may have gone on writing: unless the form knows of this post, it would make another.
    const isGivenBack = presses.some(({ status }) => status === 'given back');
    const form = isGivenBack ? { ...open.form, base: post } : undefined;
    dispatch({ type: 'FORM_KEPT', place: open.place, form });
    // The teacher has heard that the post was not saved, or nothing at all.
    if (!isAwaited) dispatch(triggerNotification('Postagem criada com sucesso', 'success'));
  };

/** The post in each list that has been fetched; undefined where a list lacks it. */
function findInLists(state: AppState, { id, syllabusId, chapterId }: ExtraContentData) {
  const interval = getSelectedSyllabusInterval(state)?.displayName;
  const lists = [
    state.allExtraContentsResource[interval ?? ''],
    state.syllabusExtraContentsResource[syllabusId],
    state.chapterExtraContents[syllabusId]?.[chapterId ?? ''],
  ];
  return lists.flatMap((list) => (list?.data ? [list.data.find((one) => one.id === id)] : []));
}
