import { removeLeftPhotos } from '@/actions/attachments/removeLeftPhotos';
import { loadUserInitialData } from '@/actions/initialData';
import { logError } from '@/common/reports/log';
import { resetChapterSync, syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
import * as push from '@/platform/services/push';
import type { AppStore } from '@/store/configureStore';

/**
 * Push notices, the person's data and the downloads in the background follow who is signed in. Photos that no form
 * needs any more are deleted.
 */
export function watchLoginChanges(store: AppStore, onLogout: () => void) {
  const getMember = () => {
    const { authentication, user } = store.getState();
    return authentication.loggedIn ? user.membershipId : null;
  };
  const settle = (member: string | null) => {
    push.enable(member !== null);
    store.dispatch(removeLeftPhotos).catch(logError);
  };
  let last = getMember();
  settle(last);

  store.subscribe(() => {
    const member = getMember();
    if (member === last) return;
    const hasSwitched = member !== null && last !== null;
    last = member;
    settle(member);
    if (member === null) {
      onLogout();
      store.dispatch(resetChapterSync);
      return;
    }
    // A switch between memberships loads the data of the new one itself.
    if (!hasSwitched) store.dispatch(loadUserInitialData());
    store.dispatch(syncMandatoryChapters);
  });
}
