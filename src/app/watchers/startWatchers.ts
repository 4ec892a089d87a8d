import { returnPhoto } from '@/actions/answers/photoBehindCamera';
import { removeUnnamedPhotos } from '@/actions/answers/removeUnnamedPhotos';
import { followActivityTimes } from '@/actions/followActivityTimes';
import { finish } from '@/actions/googleDrive/googleSignIn';
import { watchUnsent } from '@/actions/writes/repeatUnsent';
import type { Route } from '@/kit/navigation';
import { syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
import * as platformLinks from '@/platform/links';
import { isGoogleRedirect } from '../links/createLinks';
import { attempt } from '../start/attempt';
import type { StartedApp } from '../start/startApp';
import { catchUpOnline } from './catchUpOnline';
import { keepChapterSummariesInSync } from './keepChapterSummariesInSync';
import { keepIntercomSegmentsInSync } from './keepIntercomSegmentsInSync';
import { listenToMemoryWarnings } from './listenToMemoryWarnings';
import { startMeasuringReduxLatency } from './measureReduxLatency';
import { notifyConnectivityChanges } from './notifyConnectivityChanges';
import { watchLoginChanges } from './watchLoginChanges';

interface Shell extends Pick<StartedApp, 'store' | 'links'> {
  lastKnownRoute(): Route | undefined;
}

/** Starts all that goes on for as long as the app runs. */
export function startWatchers({ store, links, lastKnownRoute }: Shell) {
  const steps: Record<string, () => unknown> = {
    'Unable to begin the downloads': () => {
      if (store.getState().authentication.loggedIn) store.dispatch(syncMandatoryChapters);
    },
    'Unable to keep the chapter summaries': () => keepChapterSummariesInSync(store),
    'Unable to tell the school years of teachers': () => keepIntercomSegmentsInSync(store),
    'Unable to watch the login': () => watchLoginChanges(store, links.dropWaiting),
    'Unable to follow the times of activities': () => followActivityTimes(store),
    'Unable to tell of the connection': () => notifyConnectivityChanges(store),
    'Unable to catch up with the line': () => catchUpOnline(store),
    'Unable to watch what is unsent': () => watchUnsent(store),
    'Unable to tidy the photos of answers': async () => {
      await store.dispatch(returnPhoto());
      await store.dispatch(removeUnnamedPhotos());
    },
    'Unable to hear of links': () => {
      platformLinks.onLink((url) => {
        if (isGoogleRedirect(url)) store.dispatch(finish(url));
        else links.open(url);
      });
    },
    'Unable to hear of memory warnings': () => listenToMemoryWarnings(store),
    'Unable to measure the store': () => startMeasuringReduxLatency(store, lastKnownRoute),
  };
  for (const [failure, step] of Object.entries(steps)) void attempt(failure, step);
}
