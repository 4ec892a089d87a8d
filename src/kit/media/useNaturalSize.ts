import { useEffect, useState } from 'react';
import { isVideoUri } from '@/common/videoAddresses';
import { sizeOf } from '@/platform/media/sizeOf';
import { useAttempts } from '../useAttempts';

export type Size = { width: number; height: number };

/** Sizes by address, kept until the app ends: a reader who turns back to a page need not wait for them again. */
const known = new Map<string, Size>();

/** The size of a picture in pixels, null until it is known. That of a video comes from the caller, through `tell`. */
export function useNaturalSize(address?: string | null): [Size | null, tell: (size: Size) => void] {
  const [, setMeasured] = useState(0);
  const [attempt, fail] = useAttempts();
  const tell = (size: Size) => {
    if (!address || !(size.width > 0 && size.height > 0) || known.has(address)) return;
    known.set(address, { width: size.width, height: size.height });
    setMeasured((count) => count + 1);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: an address is asked about until it has answered once.
  useEffect(() => {
    if (!address || known.has(address) || isVideoUri(address)) return;
    let isShown = true;
    sizeOf(address).then(
      (size) => isShown && tell(size),
      () => isShown && fail(),
    );
    return () => {
      isShown = false;
    };
  }, [address, attempt]);
  return [known.get(address ?? '') ?? null, tell];
}
