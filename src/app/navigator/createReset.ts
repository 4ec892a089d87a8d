import { takeOverUnsavedWork } from '@/common/unsavedWork';
import type { NavigationState } from '@/kit/navigation';

type Reset = (state: NavigationState) => void;

/** Replaces all open screens. Until the navigator is first drawn, the latest request to do so waits for it. */
export function createReset() {
  let reset: Reset | undefined;
  let early: (() => NavigationState) | undefined;

  function resetWith(getState: () => NavigationState) {
    if (!reset) {
      early = getState;
      return;
    }
    // Unsaved work that only the screens know would be gone with them.
    takeOverUnsavedWork();
    reset(getState());
  }

  return {
    resetNavigator: (state: NavigationState) => resetWith(() => state),
    /**
     * Calls `getState` only when the screens are replaced. That function may leave a link for the new home to open: if
     * it were called earlier, the old home would open the link, and then be gone.
     */
    resetWith,
    /** Takes the function by which the navigator replaces its screens. */
    connectNavigator(own: Reset) {
      reset = own;
      if (early) resetWith(early);
      early = undefined;
    },
  };
}
