import { createContext, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'react-redux';
import * as appState from '@/platform/appState';
import type { AppState } from '@/store/appReducer';
import { followLine } from '@/store/followLine';
import { PlaceContext } from '../contexts/PlaceContext';

/** False for the body of a tab that is kept while another tab is on screen. */
export const IsOnScreenContext = createContext(true);

/** From where somebody returns: a screen above, another tab or another app. "line": the device is online again. */
type Return = 'above' | 'tab' | 'app' | 'line';

/** Calls `run` at each return. While the screen is covered, the call waits until somebody sees the screen again. */
export function useReturn(run: (from: Return) => void) {
  const store = useStore<AppState>();
  const place = useContext(PlaceContext);
  const isOnTab = useContext(IsOnScreenContext);
  const wasSeen = useRef(true);
  const missed = useRef<Return>(undefined);
  const look = useEffectEvent((way: Return) => {
    const isSeen = isOnTab && place.isOnTop();
    const returns = isSeen && !wasSeen.current;
    wasSeen.current = isSeen;
    if (!returns) return;
    const from = missed.current ?? way;
    missed.current = undefined;
    run(from);
  });
  const comeBack = useEffectEvent((from: Return) => {
    if (isOnTab && place.isOnTop()) run(from);
    else missed.current = from;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another tab has made way
  useEffect(() => look('tab'), [isOnTab]);
  useEffect(() => place.onChange(() => look('above')), [place]);
  useEffect(() => followLine(store, (isOnline) => isOnline && comeBack('line')), [store]);
  useEffect(() => {
    let wasHidden = false;
    return appState.onChange((now) => {
      if (now === 'active' && wasHidden) comeBack('app');
      if (now !== 'inactive') wasHidden = now === 'background';
    });
  }, []);
}
