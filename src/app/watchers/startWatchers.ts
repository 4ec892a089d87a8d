import { finish } from '@/actions/googleDrive/googleSignIn';
import { safelyCallFunction } from '@/common/utils';
import { syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
import * as platformLinks from '@/platform/links';
import type { NavigationState, Route } from '@/ui/navigation';
import { isGoogleRedirect } from '../links/createLinks';
import type { StartedApp } from '../start/startApp';
import { keepChapterSummariesInSync } from './keepChapterSummariesInSync';
import { keepIntercomSegmentsInSync } from './keepIntercomSegmentsInSync';
import { listenToMemoryWarnings } from './listenToMemoryWarnings';
import { startMeasuringReduxLatency } from './measureReduxLatency';
import { notifyConnectivityChanges } from './notifyConnectivityChanges';
import { watchLoginChanges } from './watchLoginChanges';

interface Shell extends Pick<StartedApp, 'store' | 'links'> {
  lastKnownRoute(): Route | undefined;
  resetNavigator(state: NavigationState): void;
}

/** What goes on for as long as the app runs. */
export function startWatchers({ store, links, lastKnownRoute, resetNavigator }: Shell) {
  const steps = [
    () => store.getState().authentication.loggedIn && store.dispatch(syncMandatoryChapters),
    () => keepChapterSummariesInSync(store),
    () => keepIntercomSegmentsInSync(store),
    () => watchLoginChanges(store, links.dropWaiting),
    () => notifyConnectivityChanges(store),
    () =>
      platformLinks.onLink((url) => {
        if (isGoogleRedirect(url)) store.dispatch(finish(url));
        else resetNavigator(links.handleURL(url));
      }),
    () => listenToMemoryWarnings(store),
    () => startMeasuringReduxLatency(store, lastKnownRoute),
  ];
  for (const step of steps) safelyCallFunction(step);
}
