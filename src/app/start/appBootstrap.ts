import { RequestError } from '@/common/RequestError';
import { EventLogger } from '@/common/reports/EventLogger';
import { reroutePromiseRejectionsToMixpanel } from '@/common/reports/reroutePromiseRejectionsToMixpanel';
import { outsideServices } from '@/common/settings';
import { getCurrentIntervalSyllabiFromResource } from '@/data/selectors/syllabi';
import { contentDatabase } from '@/offline/contentDatabase';
import { httpCache } from '@/offline/httpCache';
import { setCurrentSyllabiReader } from '@/offline/syncMandatoryChapters';
import * as appState from '@/platform/appState';
import { Platform } from '@/platform/Platform';
import * as crashReports from '@/platform/services/crashReports';
import * as customerMessaging from '@/platform/services/customerMessaging';
import * as productAnalytics from '@/platform/services/productAnalytics';
import * as push from '@/platform/services/push';
import { setStatusBar } from '@/platform/systemBars';
import { attempt } from './attempt';
import { logNotice } from './logNotice';

/** Groups the reports of refused requests by endpoint. */
const describeError = (error: unknown) =>
  error instanceof RequestError
    ? { fingerprint: error.sentryFingerprint(), message: error.shortMessage(), request: error.sentryExtraData() }
    : null;

const steps = {
  'Unable to start the analytics': () => productAnalytics.start(outsideServices.analyticsToken),
  'Unable to start the crash reports': () => crashReports.start(outsideServices.crashReportsAddress, describeError),
  'Unable to hear of unhandled rejections': reroutePromiseRejectionsToMixpanel,
  'Unable to start the customer messaging': () => customerMessaging.start(outsideServices.customerMessaging),
  'Unable to track events': () => EventLogger.resumeTracking(),
  'Unable to pause the events of a hidden app': () => {
    appState.onChange((now) => (now === 'active' ? EventLogger.resumeTracking() : EventLogger.pauseTracking()));
  },
  'Unable to colour the status bar': () => Platform.OS === 'android' && setStatusBar({ color: 'rgba(0, 0, 0, 0.2)' }),
  'Unable to set up the content database': () => contentDatabase.setup(),
  // A browser has a `caches` of its own, which can be defined anew, but not assigned.
  'Unable to offer the response cache': () => {
    Object.defineProperty(globalThis, 'caches', { get: () => httpCache, configurable: true });
  },
  'Unable to name the current syllabi': () =>
    setCurrentSyllabiReader((state) => getCurrentIntervalSyllabiFromResource(state).data ?? []),
  'Unable to log the notices that arrive': () => {
    push.onArrived((notice) => logNotice('Push Received', notice));
  },
  'Unable to log the notices that are opened': () => {
    push.onOpened((notice) => logNotice('Push Opened', notice));
  },
};

/** Runs once, before anything is drawn. No step may keep the app from opening. */
export function appBootstrap() {
  for (const [failure, step] of Object.entries(steps)) void attempt(failure, step);
}
