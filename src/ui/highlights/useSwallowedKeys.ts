import { useEffect } from 'react';
import { useLatest } from '@/kit/useLatest';
import { onReleased } from '@/platform/hardwareKeys';

/** While a sheet shows, no key scrolls the page below it. */
export function useSwallowedKeys(isShown: boolean, onKey?: () => void) {
  const latest = useLatest(onKey);
  useEffect(() => {
    if (!isShown) return;
    // The newest listener is called first, so this one comes before the page below. `true` keeps the key from the page.
    return onReleased(() => {
      latest.current?.();
      return true;
    });
  }, [isShown, latest]);
}
