import { takeOverUnsavedWork } from '@/common/unsavedWork';
import type { NavigationState } from '@/kit/navigation';

type Reset = (state: NavigationState) => void;

/** Replaces the navigation. The navigator comes with the first drawing: the last request until then waits for it. */
export function createReset() {
  let reset: Reset | undefined;
  let early: (() => NavigationState) | undefined;

  function resetWith(getState: () => NavigationState) {
    if (!reset) {
      early = getState;
      return;
    }
    // What only the screens know would go with them.
    takeOverUnsavedWork();
    reset(getState());
  }

  return {
    resetNavigator: (state: NavigationState) => resetWith(() => state),
    /** For a state that counts on the home coming up anew: it is asked for when that happens. */
    resetWith,
    /** Takes the navigator's own function. */
    connectNavigator(own: Reset) {
      reset = own;
      if (early) resetWith(early);
      early = undefined;
    },
  };
}
