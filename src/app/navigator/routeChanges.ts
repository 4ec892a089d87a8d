import { log } from '@/common/reports/log';
import { logNavigation } from '@/common/reports/logNavigation';
import { startTrace } from '@/common/reports/startTrace';
import { isBigScreen } from '@/common/styles/screenUtils';
import { safelyCallFunction } from '@/common/utils';
import type { Route } from '@/kit/navigation';
import * as orientation from '@/platform/orientation';
import type { Trace } from '@/platform/services/traces';
import { setStatusBar } from '@/platform/systemBars';
import type { GetState } from '@/store/deferredActions';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { type ScreenName, screensConfig } from '../screensConfig';
import type { FocusEvent } from './navigationDriver';

const timedTypes = ['push', 'present', 'reset'];

/** At each change of screen, sets the orientation and the status bar, leaves a breadcrumb and times the change. */
export function createRouteChanges(getState: GetState) {
  let running: { route: Route; trace: Trace } | null = null;
  let last: Route | undefined;

  const isTimed = () => isFeatureEnabled(getState(), 'monitoring/navigation-timings');

  async function measure({ route, previousRoute }: FocusEvent) {
    const attributes = { ...(previousRoute && { previousScreen: previousRoute.screen }), ...route.props };
    const trace = await startTrace(`Navigate to ${route.screen}`, attributes);
    if (last === route) running = { route, trace };
  }

  return {
    lastKnownRoute: () => last,

    handleRouteChange(event: FocusEvent) {
      const { route, navigationType, previousRoute } = event;
      running = null;
      last = route;
      safelyCallFunction(() => {
        if (timedTypes.includes(navigationType) && isTimed()) void measure(event);
      });
      logNavigation({ method: navigationType, route, lastRoute: previousRoute });
      log('navigation', route.screen, route.props);
      allowOrientations(route.screen);
      setStatusBar({ icons: screensConfig[route.screen].isDark ? 'light' : 'default' });
    },

    handleRouteRendered({ route, navigationType, timeElapsed = 0 }: FocusEvent) {
      safelyCallFunction(() => {
        if (running?.route === route) {
          running.trace.stop();
          running = null;
        }
        log(`[navigation] ${navigationType}(${route.screen}) took ${timeElapsed.toFixed(0)}ms`);
      });
    },
  };
}

function allowOrientations(screen: ScreenName) {
  const supported = screensConfig[screen].supportedOrientations;
  const hasLandscape = isBigScreen() || supported.includes('LANDSCAPE');
  const both = hasLandscape && supported.includes('PORTRAIT');
  orientation.allow(both ? 'any' : hasLandscape ? 'landscape' : 'portrait');
}
