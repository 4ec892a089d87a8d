import { createContext } from 'react';
import type { Stop } from '@/platform/listeners';
import type { Route } from '../navigation';

/** Where a screen lies among those that are open. */
export interface Place {
  isOnTop(): boolean;
  /** Screens have opened or closed. */
  onChange(run: () => void): Stop;
  /** Puts another screen in the place of this one, also below those that cover it. */
  replace(route: Route): void;
  /** Takes this screen away and no other, also from under those that cover it. */
  close(): void;
}

/** Outside a screen nothing covers anything. */
export const uncovered: Place = {
  isOnTop: () => true,
  onChange: () => () => undefined,
  replace: () => undefined,
  close: () => undefined,
};

export const PlaceContext = createContext(uncovered);
