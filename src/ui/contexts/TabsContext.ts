import { type ComponentType, createContext } from 'react';
import type { ScreenNavigator } from '../navigation';

/** What the home gives to every tab that another feature draws. */
export interface TabProps {
  navigator: ScreenNavigator;
  isTabActive: boolean;
  /** The home's frame names the tab: it draws no title of its own. */
  showNewNavigationLayout: boolean;
}

export type TabBodies = Partial<Record<'student-groups' | 'portfolio' | 'profile', ComponentType<TabProps>>>;

/** A tab that is missing here is still being built. */
export const TabsContext = createContext<TabBodies>({});
