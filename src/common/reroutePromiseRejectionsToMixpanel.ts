import { onUnhandledRejection } from '@/platform/crashReports';
import { captureException } from './captureException';
import { eventServices } from './constants';
import { EventLogger } from './EventLogger';
import { getTransientErrorInfo } from './utils';

/** Connection problems that nobody handled are counted, all other rejections reported. */
export const reroutePromiseRejectionsToMixpanel = () =>
  onUnhandledRejection((error) => {
    const transient = getTransientErrorInfo(error);
    if (transient) {
      EventLogger.logEvent('Network Request Failed', transient, { targets: [eventServices.MIXPANEL] });
      return;
    }
    captureException(error, {
      tags: { location: 'reroutePromiseRejectionsToMixpanel' },
      extra: { timestamp: Date.now() / 1000, type: 'Unhandled Promise Rejection' },
    });
  });
