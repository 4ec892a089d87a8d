import { createListeners, type Stop } from '@/platform/listeners';
import type { Notice } from './push';

/** The notice that opened the app may come before the screens listen. So later listeners are told of it, too. */
export function createOpenedNotices() {
  const listeners = createListeners<[Notice]>();
  let opening: Notice | undefined;
  return {
    tell(notice: Notice) {
      opening ??= notice;
      listeners.tell(notice);
    },
    add(run: (notice: Notice) => void): Stop {
      const missed = opening;
      const stop = listeners.add(run);
      let stopped = false;
      if (missed) void Promise.resolve().then(() => stopped || run(missed));
      return () => {
        stopped = true;
        stop();
      };
    },
  };
}
