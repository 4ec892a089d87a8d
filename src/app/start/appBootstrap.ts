import { RequestError } from '@/common/RequestError';
import { EventLogger } from '@/common/reports/EventLogger';
import { reroutePromiseRejectionsToMixpanel } from '@/common/reports/reroutePromiseRejectionsToMixpanel';
import { outsideServices } from '@/common/settings';
import { safelyCallFunction } from '@/common/utils';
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
import { logNotice } from './logNotice';

/** Groups the reports of refused requests by endpoint. */
const describeError = (error: unknown) =>
  error instanceof RequestError
    ? { fingerprint: error.sentryFingerprint(), message: error.shortMessage(), request: error.sentryExtraData() }
    : null;

const steps = [
  () => productAnalytics.start(outsideServices.analyticsToken),
  () => crashReports.start(outsideServices.crashReportsAddress, describeError),
  reroutePromiseRejectionsToMixpanel,
  () => customerMessaging.start(outsideServices.customerMessaging),
  EventLogger.resumeTracking,
  () => appState.onChange((now) => (now === 'active' ? EventLogger.resumeTracking() : EventLogger.pauseTracking())),
  () => Platform.OS === 'android' && setStatusBar({ color: 'rgba(0, 0, 0, 0.2)' }),
  () => contentDatabase.setup(),
  // A page has one of its own, which cannot be assigned.
  () => Object.defineProperty(globalThis, 'caches', { get: () => httpCache, configurable: true }),
  () => setCurrentSyllabiReader((state) => getCurrentIntervalSyllabiFromResource(state).data ?? []),
  () => push.onArrived((notice) => logNotice('Push Received', notice)),
  () => push.onOpened((notice) => logNotice('Push Opened', notice)),
];

/** Once, before anything is drawn. No step may keep the app from opening. */
export function appBootstrap() {
  for (const step of steps) safelyCallFunction(step);
}
