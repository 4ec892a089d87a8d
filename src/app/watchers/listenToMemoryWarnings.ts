import { warn } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import * as appState from '@/platform/appState';
import type { AppStore } from '@/store/configureStore';
import { triggerNotification } from '@/store/notifications/notification';

/** Only iOS gives such warnings. */
export const listenToMemoryWarnings = ({ dispatch, getState }: AppStore) =>
  appState.onMemoryWarning(() => {
    const properties = { 'App State': appState.current() };
    track('App received memory warning', properties);
    if (getState().user.isAdmin()) dispatch(triggerNotification('Orvana está usando muita memória', 'info'));
    else warn('iOS just gave you a memory warning!');
  });
