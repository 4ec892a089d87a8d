import { fetchMissingFeatures } from '@/actions/features';
import { reloadFailedSolutions } from '@/offline/loadChapterSolutions';
import type { AppStore } from '@/store/configureStore';

/** What did not come without a line is asked for when it returns. */
export function catchUpOnline({ dispatch, getState, subscribe }: AppStore) {
  let wasOnline = getState().connectionStatus.isOnline;

  subscribe(() => {
    const { isOnline } = getState().connectionStatus;
    if (isOnline === wasOnline) return;
    wasOnline = isOnline;
    if (!isOnline) return;
    dispatch(fetchMissingFeatures());
    dispatch(reloadFailedSolutions());
  });
}
