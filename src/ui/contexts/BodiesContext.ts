import { createContext, type ReactNode } from 'react';
import type { ScreenNavigator } from '../navigation';

/** What the home gives to every tab that another area draws. */
interface HomeTab {
  navigator: ScreenNavigator;
  isTabActive: boolean;
  /** The home's frame names the tab: it draws no title of its own. */
  showNewNavigationLayout: boolean;
}

export type HomeBodyName = 'student-groups' | 'portfolio' | 'profile';

/** What one area draws inside a screen of another, and what it is given there. */
export interface BodyProps extends Record<HomeBodyName, HomeTab> {}

export type BodyName = keyof BodyProps;

/** Each loads its file on the first visit. One that is missing is still being built. */
export type Bodies = { readonly [Name in BodyName]?: () => Promise<(props: BodyProps[Name]) => ReactNode> };

export const BodiesContext = createContext<Bodies>({});
