import { createContext, useContext } from 'react';
import { invariant } from '@/common/invariant';
import type { ScreenNavigator } from '../navigation';

/** The navigator, for what lies deep in a screen. The screen itself gets it as a property. */
export const NavigatorContext = createContext<ScreenNavigator | null>(null);

export function useNavigator(): ScreenNavigator {
  const navigator = useContext(NavigatorContext);
  invariant(navigator, 'Only what lies in a screen can navigate');
  return navigator;
}
