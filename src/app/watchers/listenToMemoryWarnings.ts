import { eventServices } from '@/common/constants';
import { EventLogger } from '@/common/reports/EventLogger';
import { warn } from '@/common/reports/log';
import * as appState from '@/platform/appState';
import type { AppStore } from '@/store/configureStore';
import { triggerNotification } from '@/store/notifications/notification';

/** Only iOS warns. */
export const listenToMemoryWarnings = ({ dispatch, getState }: AppStore) =>
  appState.onMemoryWarning(() => {
    const properties = { 'App State': appState.current() };
    EventLogger.logEvent('App received memory warning', properties, { targets: [eventServices.MIXPANEL] });
    if (getState().user.isAdmin()) dispatch(triggerNotification('Orvana está usando muita memória', 'info'));
    else warn('iOS just gave you a memory warning!');
  });
