import { fetchMissingFeatures } from '@/actions/features';
import { reloadFailedSolutions } from '@/offline/loadChapterSolutions';
import type { AppStore } from '@/store/configureStore';
import { followLine } from '@/store/followLine';

/** Once online again, fetches the feature flags and solutions of exercises that could not be loaded before. */
export function catchUpOnline(store: AppStore) {
  followLine(store, (isOnline) => {
    if (!isOnline) return;
    store.dispatch(fetchMissingFeatures());
    store.dispatch(reloadFailedSolutions());
  });
}
