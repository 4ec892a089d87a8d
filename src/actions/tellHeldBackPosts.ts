import type { Deferred } from '@/store/deferredActions';
import { isMaterial } from '@/store/forms/openForms';
import { triggerNotification } from '@/store/notifications/notification';

/** Tells teachers which posts were still unsent when the phone ended the app: they believe that classes have them. */
export const tellHeldBackPosts = (): Deferred<void> => (dispatch, getState) => {
  for (const [place, form] of Object.entries(getState().openForms)) {
    if (!isMaterial(form) || !form.isHeldBack) continue;
    dispatch({ type: 'FORM_KEPT', place, form: { ...form, isHeldBack: false } });
    const notice = `A postagem "${form.draft.title}" não foi enviada. Abra de novo o formulário para enviar`;
    dispatch(triggerNotification(notice, 'error'));
  }
};
