import { takeOverUnsavedWork } from '@/common/unsavedWork';
import type { NavigationState } from '@/ui/navigation';

type Reset = (state: NavigationState) => void;

/** Replaces the navigation. The navigator comes with the first drawing: until then the request is tried again. */
export function createReset() {
  let reset: Reset | undefined;

  function resetNavigator(state: NavigationState | null | undefined, attempt = 1) {
    if (!state) return;
    if (reset) {
      // What only the screens know would go with them.
      takeOverUnsavedWork();
      reset(state);
    } else if (attempt < 5) setTimeout(() => resetNavigator(state, attempt + 1), 500 * 2 ** attempt);
  }

  return {
    resetNavigator: (state: NavigationState | null | undefined) => resetNavigator(state),
    /** Takes the navigator's own function. */
    connectNavigator(own: Reset) {
      reset = own;
    },
  };
}
