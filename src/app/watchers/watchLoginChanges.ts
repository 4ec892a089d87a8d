import { removeLeftPhotos } from '@/actions/attachments/removeLeftPhotos';
import { loadUserInitialData } from '@/actions/initialData';
import { logError } from '@/common/reports/log';
import { resetChapterSync, syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
import * as push from '@/platform/services/push';
import type { AppStore } from '@/store/configureStore';

/** Push notices, the person's data, photos and the downloads in the background follow who is signed in. */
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
    // Whoever switches the membership loads the data of the new one.
    if (!hasSwitched) store.dispatch(loadUserInitialData());
    store.dispatch(syncMandatoryChapters);
  });
}
