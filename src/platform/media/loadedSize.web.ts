import type { ImageLoadEvent } from 'react-native';

/** The browser hands on its own event. */
export function loadedSize({ nativeEvent }: ImageLoadEvent): { width: number; height: number } {
  const { target, source } = nativeEvent as { target?: unknown; source?: { width: number; height: number } };
  if (typeof HTMLImageElement === 'undefined' || !(target instanceof HTMLImageElement))
    return source ?? { width: 0, height: 0 };
  return { width: target.naturalWidth, height: target.naturalHeight };
}
