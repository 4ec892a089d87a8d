import { useRef, useState } from 'react';
import { EventLogger, eventServices } from '@/common/reports/EventLogger';
import { getXhrStats } from '@/data/network/xhr';

const name = 'Home Loaded';
const bytesPerMB = 1024 * 1024;

/** Measures how long the home takes, and what it loads. Returns what ends the measurement; only its first call counts. */
export function useHomeLoadTiming(loggedIn: boolean, justLoggedIn: boolean) {
  const [atStart] = useState(() => {
    if (!loggedIn) return null;
    EventLogger.startLoggingEvent(name, {}, { targets: [eventServices.MIXPANEL] });
    return getXhrStats();
  });
  const isFinished = useRef(false);
  return () => {
    if (!atStart || isFinished.current) return;
    isFinished.current = true;
    const { dataTransferred, requestCount } = getXhrStats();
    EventLogger.finishLoggingEvent(name, {
      Success: true,
      'Downloaded Data Estimate (MB)': (dataTransferred - atStart.dataTransferred) / bytesPerMB,
      'Request Count Estimate': requestCount - atStart.requestCount,
      'Just Logged In': justLoggedIn,
    });
  };
}
