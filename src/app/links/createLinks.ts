import { eventBus } from '@/common/eventBus';
import { outsideServices } from '@/common/settings';
import type { NavigationState } from '@/kit/navigation';
import type { GetState } from '@/store/deferredActions';
import { getDeepLinkStack, navigateThroughStackFromHomeScreen } from './deepLinks';

/** The answer of Google's sign-in page. It concerns the connection to Google and opens no screen. */
export const isGoogleRedirect = (link: string) => link.split(/[?#]/)[0] === outsideServices.google.redirectUri;

export function createLinks(getState: GetState) {
  /** In the order in which they came. */
  let waiting: string[] = [];

  eventBus.subscribe('app.load', ({ navigator }) => {
    const links = waiting;
    waiting = [];
    // Only now, since the home has loaded what they may need.
    for (const link of links) navigateThroughStackFromHomeScreen(navigator, getDeepLinkStack(link, getState()) ?? []);
  });

  return {
    /** Null for links that open no screen. */
    getDeepLinkStack: (link: string) => (isGoogleRedirect(link) ? null : getDeepLinkStack(link, getState())),

    /** What to show at once for a link; its screens open over the home once that has loaded. */
    handleURL(link: string): NavigationState {
      if (isGoogleRedirect(link)) return [[{ screen: 'Home' }]];
      if (!getState().authentication.loggedIn) {
        return [[{ screen: 'InviteTokenValidation', props: { redirectURL: link } }]];
      }
      waiting.push(link);
      return [[{ screen: 'Home' }]];
    },

    /** Links wait for the person who opened them. */
    dropWaiting() {
      waiting = [];
    },
  };
}

export type Links = ReturnType<typeof createLinks>;
