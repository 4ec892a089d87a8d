import { eventServices } from '@/common/constants';
import { getTransientErrorInfo } from '@/common/utils';
import { onUnhandledRejection } from '@/platform/services/crashReports';
import { captureException } from './captureException';
import { EventLogger } from './EventLogger';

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
