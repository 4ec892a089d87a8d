import { fetchMissingFeatures } from '@/actions/features';
import { reloadFailedSolutions } from '@/offline/loadChapterSolutions';
import type { AppStore } from '@/store/configureStore';
import { followLine } from '@/store/followLine';

/** What did not come without a line is asked for when it returns. */
export function catchUpOnline(store: AppStore) {
  followLine(store, (isOnline) => {
    if (!isOnline) return;
    store.dispatch(fetchMissingFeatures());
    store.dispatch(reloadFailedSolutions());
  });
}
