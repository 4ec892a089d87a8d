import { track } from '@/common/reports/track';
import type { AppStore } from '@/store/configureStore';
import { followLine } from '@/store/followLine';
import { triggerNotification } from '@/store/notifications/notification';

const CONNECTION_STATUS_EVENTS = {
  connectionRestored: 'Internet ConnectionRestored',
  lostConnection: 'Internet ConnectionLost',
};

export function notifyConnectivityChanges(store: AppStore) {
  followLine(store, (isOnline) => {
    const notice = isOnline
      ? triggerNotification('Conexão com a internet estabelecida', 'success')
      : triggerNotification('Sem conexão com a internet', 'error');
    store.dispatch({ ...notice, about: 'connection' });
    trackConnectionEvent(isOnline);
  });
}

const trackConnectionEvent = (isOnline: boolean) =>
  track(CONNECTION_STATUS_EVENTS[isOnline ? 'connectionRestored' : 'lostConnection']);
