import { CONNECTION_STATUS_EVENTS } from '@/common/reports/analyticsEvents';
import { trackEvent } from '@/common/reports/trackEvent';
import type { AppStore } from '@/store/configureStore';
import { followLine } from '@/store/followLine';
import { triggerNotification } from '@/store/notifications/notification';

export function notifyConnectivityChanges(store: AppStore) {
  followLine(store, (isOnline) => {
    store.dispatch(
      isOnline
        ? triggerNotification('Conexão com a internet estabelecida', 'success')
        : triggerNotification('Sem conexão com a internet', 'error'),
    );
    trackConnectionEvent(isOnline);
  });
}

const trackConnectionEvent = (isOnline: boolean) =>
  trackEvent({
    nameConfig: { Mixpanel: CONNECTION_STATUS_EVENTS[isOnline ? 'connectionRestored' : 'lostConnection'] },
  });
