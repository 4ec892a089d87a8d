import { openOutside } from '@/platform/links';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';

/** Opens a page outside the app, and says so when the device can't. */
export const openPage =
  (address: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    try {
      await openOutside(address);
    } catch {
      dispatch(triggerNotification('Não foi possível abrir a página.', 'error'));
    }
  };
