import { getTransientErrorInfo } from '@/common/utils';
import { onUnhandledRejection } from '@/platform/services/crashReports';
import { captureException } from './captureException';
import { track } from './track';

/** Connection problems that nobody handled are counted, all other rejections reported. */
export const reroutePromiseRejectionsToMixpanel = () =>
  onUnhandledRejection((error) => {
    const transient = getTransientErrorInfo(error);
    if (transient) {
      track('Network Request Failed', transient);
      return;
    }
    captureException(error, {
      tags: { location: 'reroutePromiseRejectionsToMixpanel' },
      extra: { timestamp: Date.now() / 1000, type: 'Unhandled Promise Rejection' },
    });
  });
