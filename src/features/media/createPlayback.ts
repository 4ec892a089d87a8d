import { useSyncExternalStore } from 'react';
import { createListeners } from '@/platform/listeners';
import { atStart, type Playback, type PlaybackEvent, playOn } from './playback';

/** The state of a player. Ten reports a second change it: a component is drawn again only for the value it uses. */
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

/** `select` has to give a plain value: a new object each time would redraw the component without end. */
export const usePlayback = <Value extends string | number | boolean>(
  { get, subscribe }: PlaybackStore,
  select: (playback: Playback) => Value,
): Value => useSyncExternalStore(subscribe, () => select(get()));
