import { createContext, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'react-redux';
import * as appState from '@/platform/appState';
import type { AppState } from '@/store/appReducer';
import { followLine } from '@/store/followLine';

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

/** Runs when the device has a network again, and draws nothing anew. */
export function useReturnOfLine(run: () => void) {
  const store = useStore<AppState>();
  const runLatest = useEffectEvent(run);
  useEffect(() => followLine(store, (isOnline) => isOnline && runLatest()), [store]);
}

/** Runs when the app comes back to the front, while there is something to run. */
export function useReturnOfApp(run: (() => void) | null) {
  const runLatest = useEffectEvent(() => run?.());
  const isWanted = run !== null;
  useEffect(() => {
    if (!isWanted) return;
    let wasHidden = false;
    return appState.onChange((now) => {
      if (now === 'active' && wasHidden) runLatest();
      if (now !== 'inactive') wasHidden = now === 'background';
    });
  }, [isWanted]);
}
