import { useCallback, useEffect, useRef, useState } from 'react';

type Work = (isScreenOpen: () => boolean) => Promise<unknown>;

/**
 * For buttons that send: presses that come while the work goes on are dropped, also those before the next drawing.
 * The work can ask whether its screen is still there.
 */
export function useSending() {
  const [isSending, setSending] = useState(false);
  const now = useRef({ isSending: false, isOpen: true });
  useEffect(() => {
    const state = now.current;
    state.isOpen = true;
    return () => {
      state.isOpen = false;
    };
  }, []);

  const send = useCallback(async (work: Work) => {
    const state = now.current;
    if (state.isSending) return;
    state.isSending = true;
    setSending(true);
    try {
      await work(() => state.isOpen);
    } finally {
      state.isSending = false;
      setSending(false);
    }
  }, []);
  return [isSending, send] as const;
}
