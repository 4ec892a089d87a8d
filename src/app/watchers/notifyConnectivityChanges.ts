import { CONNECTION_STATUS_EVENTS } from '@/common/reports/analyticsEvents';
import { trackEvent } from '@/common/reports/trackEvent';
import type { AppStore } from '@/store/configureStore';
import { triggerNotification } from '@/store/notifications/notification';

export function notifyConnectivityChanges({ dispatch, getState, subscribe }: AppStore) {
  let wasOnline = getState().connectionStatus.isOnline;

  subscribe(() => {
    const { isOnline } = getState().connectionStatus;
    if (isOnline === wasOnline) return;
    wasOnline = isOnline;
    dispatch(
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
