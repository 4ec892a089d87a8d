import { triggerNoConnectionAlert } from '@/actions/noConnection';
import { logError } from '@/common/reports/log';
import { isChapterOnDevice } from '@/offline/chapterFiles';
import type { Deferred } from '@/store/deferredActions';

/** Without a network only what lies on the device opens. Of any other chapter a dialog says that it needs one. */
export const openWhereItLies =
  (chapter: Parameters<typeof isChapterOnDevice>[0], open: () => void): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { isOnline } = getState().connectionStatus;
    if (isOnline || (await isChapterOnDevice(chapter).catch(logError))) open();
    else dispatch(triggerNoConnectionAlert());
  };
