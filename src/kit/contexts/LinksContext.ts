import { createContext } from 'react';
import type { NavigationState } from '../navigation';

type Links = {
  /** The screens that a link opens, home included; null when the app does not know the link. */
  getDeepLinkStack(link: string): NavigationState | null;
  /** What to show at once for a link. The link's own screens open over the home, once the home has loaded. */
  handleURL(link: string): NavigationState;
};

export const LinksContext = createContext<Links>({
  getDeepLinkStack: () => null,
  handleURL: () => [[{ screen: 'Home' }]],
});
