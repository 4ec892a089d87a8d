import { useCallback, useEffect } from 'react';
import { logError } from '@/common/reports/log';
import { useReturn } from '@/kit/gates/useReturn';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch } from '@/store/hooks';

/**
 * Loads the answers anew when their screen opens, and when somebody returns to the app or the connection is back:
 * another device may have changed them. Each new `load` function is called at once, so keep it with `useCallback`.
 */
export function useFreshAnswers(load: () => Deferred<Promise<unknown>>) {
  const dispatch = useAppDispatch();
  // Without a network this fails each time, and nobody has to know.
  const refresh = useCallback(() => void dispatch(load()).catch(logError), [dispatch, load]);
  useEffect(refresh, [refresh]);
  useReturn((from) => {
    if (from === 'app' || from === 'line') refresh();
  });
}
