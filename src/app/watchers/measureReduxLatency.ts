import { log } from '@/common/reports/log';
import { startTrace } from '@/common/reports/startTrace';
import type { Route } from '@/kit/navigation';
import * as appState from '@/platform/appState';
import type { AppStore } from '@/store/configureStore';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';

const everyHalfMinute = 30_000;

/** Times an action that no slice handles: that shows how long the store's watchers and the open screens take. */
export const startMeasuringReduxLatency = (store: AppStore, lastKnownRoute: () => Route | undefined) =>
  appState.repeat(everyHalfMinute, async () => {
    const route = lastKnownRoute();
    if (!route || !isFeatureEnabled(store.getState(), 'monitoring/redux-latency')) return;
    const trace = await startTrace('Redux latency', { screen: route.screen });
    const from = Date.now();
    store.dispatch({ type: 'REDUX_LATENCY_MEASUREMENT' });
    const elapsed = Date.now() - from;
    log(`[perfmon] Redux latency test result: ${elapsed.toFixed(0)}ms`);
    trace.putMetric('isolatedReduxLatency', elapsed);
    trace.stop();
  });
