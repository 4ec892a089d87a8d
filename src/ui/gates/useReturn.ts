import { createContext, useContext, useEffect, useRef } from 'react';

/** False for the body of a tab that is kept while another one is on screen. */
export const IsOnScreenContext = createContext(true);

/** Runs at each visit after the first: what failed for good is asked for again then. */
export function useReturn(run: () => void) {
  const isOnScreen = useContext(IsOnScreenContext);
  const wasOnScreen = useRef(isOnScreen);
  useEffect(() => {
    const returns = isOnScreen && !wasOnScreen.current;
    wasOnScreen.current = isOnScreen;
    if (returns) run();
  });
}
