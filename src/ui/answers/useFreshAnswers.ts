import { useEffect } from 'react';
import { logError } from '@/common/reports/log';
import * as appState from '@/platform/appState';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch } from '@/store/hooks';

/**
 * Another device may have gone on meanwhile: so the answers come anew when their screen opens, and when the app comes
 * back to the front with it. `load` must stay the same function for the same activity or chapter.
 */
export function useFreshAnswers(load: () => Deferred<Promise<unknown>>) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    // Without a network it fails each time.
    const refresh = () => void dispatch(load()).catch(logError);
    refresh();
    let wasHidden = false;
    return appState.onChange((now) => {
      if (now === 'active' && wasHidden) refresh();
      if (now !== 'inactive') wasHidden = now === 'background';
    });
  }, [dispatch, load]);
}
