import { useContext, useSyncExternalStore } from 'react';
import * as keyboard from '@/platform/keyboard';
import { useWindowWidth } from '@/platform/systemBars';
import { SafeAreaInsetsContext } from '../contexts/SafeAreaInsetsContext';

/** What notches and system bars take of the window. While the keyboard covers the bottom bar, that margin is 0. */
export function useSafeMargins() {
  const { top, left, right, bottom } = useContext(SafeAreaInsetsContext);
  const isKeyboardShown = useSyncExternalStore(keyboard.onChange, keyboard.getTop) !== null;
  return { marginTop: top, marginLeft: left, marginRight: right, marginBottom: isKeyboardShown ? 0 : bottom };
}

/** The width of the window between the margins of `useSafeMargins`. */
export function useSafeWidth() {
  const { left, right } = useContext(SafeAreaInsetsContext);
  return useWindowWidth() - left - right;
}

/** For a sheet at the lower edge: its own colour goes on behind the bottom bar. */
export function useRoomForBottomBar() {
  const { marginBottom } = useSafeMargins();
  return { marginBottom: -marginBottom, paddingBottom: marginBottom };
}
