import { eventBus } from '@/common/eventBus';
import { outsideServices } from '@/common/settings';
import { hasUnsavedForm, takeOverUnsavedWork } from '@/common/unsavedWork';
import type { NavigationState, ScreenNavigator } from '@/kit/navigation';
import type { GetState } from '@/store/deferredActions';
import { getDeepLinkStack, navigateThroughStackFromHomeScreen } from './deepLinks';

/** The answer of Google's sign-in page. It concerns the connection to Google and opens no screen. */
export const isGoogleRedirect = (link: string) => link.split(/[?#]/)[0] === outsideServices.google.redirectUri;

export function createLinks(getState: GetState, resetWith: (getState: () => NavigationState) => void) {
  /** Links that wait until the home has loaded, the oldest first. */
  let waiting: string[] = [];
  let home: ScreenNavigator | undefined;

  eventBus.subscribe('app.load', ({ navigator }) => {
    home = navigator;
    const links = waiting;
    waiting = [];
    // Only now can the screens of these links be found: some links name tags, which the home has loaded.
    for (const link of links) navigateThroughStackFromHomeScreen(navigator, getDeepLinkStack(link, getState()) ?? []);
  });

  /** What to show at once for a link; its screens open over the home once that has loaded. */
  function handleURL(link: string): NavigationState {
    if (isGoogleRedirect(link)) return [[{ screen: 'Home' }]];
    if (!getState().authentication.loggedIn) {
      return [[{ screen: 'InviteTokenValidation', props: { redirectURL: link } }]];
    }
    waiting.push(link);
    return [[{ screen: 'Home' }]];
  }

  function openOverForm(navigator: ScreenNavigator, link: string) {
    const stack = getDeepLinkStack(link, getState()) ?? [];
    if (stack.flat().every(({ screen }) => screen === 'Home')) return;
    takeOverUnsavedWork();
    eventBus.emit('link.opensOver', {});
    navigateThroughStackFromHomeScreen(navigator, stack);
  }

  return {
    /** Follows a link while the app runs. */
    open(link: string) {
      const { authentication, signup } = getState();
      if (home && hasUnsavedForm() && authentication.loggedIn) openOverForm(home, link);
      // Somebody in the midst of a sign-up would have to begin anew: the link waits for their home.
      else if (!authentication.loggedIn && signup.tokenStatus === 'available') waiting.push(link);
      else resetWith(() => handleURL(link));
    },

    handleURL,

    /** Null for links that open no screen. */
    getDeepLinkStack: (link: string) => (isGoogleRedirect(link) ? null : getDeepLinkStack(link, getState())),

    /** For a sign-out: links that one person has opened must not open for the next. */
    dropWaiting() {
      waiting = [];
    },
  };
}

export type Links = ReturnType<typeof createLinks>;
