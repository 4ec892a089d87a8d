import { createContext } from 'react';

/** Where a screen lies among those that are open. */
export interface Place {
  isOnTop(): boolean;
  /** Takes this screen away and no other, also from under those that cover it. */
  close(): void;
}

/** Outside a screen nothing covers anything. */
export const PlaceContext = createContext<Place>({ isOnTop: () => true, close: () => undefined });
