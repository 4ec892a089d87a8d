import { useCallback, useEffect } from 'react';
import { logError } from '@/common/reports/log';
import { useReturn } from '@/kit/gates/useReturn';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch } from '@/store/hooks';

/**
 * Another device may have gone on meanwhile: so the answers come anew when their screen opens, and when the app or the
 * line comes back with it. `load` must stay the same function for the same activity or chapter.
 */
export function useFreshAnswers(load: () => Deferred<Promise<unknown>>) {
  const dispatch = useAppDispatch();
  // Without a network it fails each time.
  const refresh = useCallback(() => void dispatch(load()).catch(logError), [dispatch, load]);
  useEffect(refresh, [refresh]);
  useReturn((from) => {
    if (from === 'app' || from === 'line') refresh();
  });
}
