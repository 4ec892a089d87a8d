import { useRef, useState } from 'react';
import { EventLogger, eventServices } from '@/common/reports/EventLogger';
import { getXhrStats } from '@/data/network/xhr';

const name = 'Home Loaded';
const bytesPerMB = 1024 * 1024;

/** Measures the time and the data that the home takes to load. The first call of the returned function ends this. */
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
