import { useSyncExternalStore } from 'react';
import { createListeners } from '@/platform/listeners';
import { atStart, type Playback, type PlaybackEvent, playOn } from './playback';

/** Ten reports a second change it: each part of the player draws again for its own share alone. */
export function createPlayback() {
  const changes = createListeners();
  let now = atStart;
  return {
    get: () => now,
    subscribe: changes.add,
    tell(event: PlaybackEvent) {
      const next = playOn(now, event);
      if (next === now) return;
      now = next;
      changes.tell();
    },
  };
}

export type PlaybackStore = ReturnType<typeof createPlayback>;

/** `select` gives a plain value. */
export const usePlayback = <Value extends string | number | boolean>(
  { get, subscribe }: PlaybackStore,
  select: (playback: Playback) => Value,
): Value => useSyncExternalStore(subscribe, () => select(get()));
