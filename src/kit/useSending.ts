import { useCallback, useContext, useRef, useState } from 'react';
import { useNavigator } from './contexts/NavigatorContext';
import { type Place, PlaceContext } from './contexts/PlaceContext';
import type { ScreenNavigator } from './navigation';

interface LateNavigator extends ScreenNavigator {
  /** Whether the screen that has sent still lies on top. */
  isOnTop(): boolean;
  /** Takes away the screen that has sent, also while another covers it. */
  close(): void;
}

/**
 * For buttons that send: presses are dropped until the work has ended. The navigator that the work gets moves only
 * while the screen lies on top: whoever has gone elsewhere stays there. But `replace` also swaps a covered screen, and
 * `reset` always moves: else people would come back to a sign-up that is done, and fail when they repeat it.
 */
export function useSending() {
  const [isSending, setSending] = useState(false);
  const isSendingNow = useRef(false);
  const navigator = useNavigator();
  const place = useContext(PlaceContext);

  const send = useCallback(
    async (work: (navigator: LateNavigator) => Promise<unknown>) => {
      if (isSendingNow.current) return;
      isSendingNow.current = true;
      setSending(true);
      try {
        await work(makeLate(navigator, place));
      } finally {
        isSendingNow.current = false;
        setSending(false);
      }
    },
    [navigator, place],
  );
  return [isSending, send] as const;
}

function makeLate(navigator: ScreenNavigator, { isOnTop, replace, close }: Place): LateNavigator {
  const onlyOnTop =
    <Args extends unknown[]>(move: (...args: Args) => void) =>
    (...args: Args) => {
      if (isOnTop()) move(...args);
    };
  return {
    ...navigator,
    push: onlyOnTop(navigator.push),
    present: onlyOnTop(navigator.present),
    replace: (route, options) => (isOnTop() ? navigator.replace(route, options) : replace(route)),
    pop: onlyOnTop(navigator.pop),
    popTo: onlyOnTop(navigator.popTo),
    dismiss: onlyOnTop(navigator.dismiss),
    dismissAll: onlyOnTop(navigator.dismissAll),
    isOnTop,
    close,
  };
}
