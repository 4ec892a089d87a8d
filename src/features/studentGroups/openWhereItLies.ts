import { triggerNoConnectionAlert } from '@/actions/noConnection';
import { logError } from '@/common/reports/log';
import { isChapterOnDevice } from '@/offline/chapterFiles';
import type { Deferred } from '@/store/deferredActions';

/** Opens a chapter. If it has to be downloaded first, and the device is offline, a dialog asks for a connection. */
export const openWhereItLies =
  (chapter: Parameters<typeof isChapterOnDevice>[0], open: () => void): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { isOnline } = getState().connectionStatus;
    if (isOnline || (await isChapterOnDevice(chapter).catch(logError))) open();
    else dispatch(triggerNoConnectionAlert());
  };
