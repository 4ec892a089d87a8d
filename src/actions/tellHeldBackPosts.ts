import type { Deferred } from '@/store/deferredActions';
import { isMaterial } from '@/store/forms/openForms';
import { triggerNotification } from '@/store/notifications/notification';

/** The phone may have ended the app before a post could leave, and its teacher believes that the classes have it. */
export const tellHeldBackPosts = (): Deferred<void> => (dispatch, getState) => {
  for (const [place, form] of Object.entries(getState().openForms)) {
    if (!isMaterial(form) || !form.isHeldBack) continue;
    dispatch({ type: 'FORM_KEPT', place, form: { ...form, isHeldBack: false } });
    const notice = `A postagem "${form.draft.title}" não foi enviada. Abra de novo o formulário para enviar`;
    dispatch(triggerNotification(notice, 'error'));
  }
};
