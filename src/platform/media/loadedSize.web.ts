import type { ImageLoadEvent } from 'react-native';

/** In browsers the event has no `source` to tell the size, but its target does: the picture itself. */
export function loadedSize({ nativeEvent }: ImageLoadEvent): { width: number; height: number } {
  const { target, source } = nativeEvent as { target?: unknown; source?: { width: number; height: number } };
  if (typeof HTMLImageElement === 'undefined' || !(target instanceof HTMLImageElement))
    return source ?? { width: 0, height: 0 };
  return { width: target.naturalWidth, height: target.naturalHeight };
}
