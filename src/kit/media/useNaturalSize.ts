import { useEffect, useState } from 'react';
import { isVideoUri } from '@/common/videoAddresses';
import { sizeOf } from '@/platform/media/sizeOf';
import { useAttempts } from '../useAttempts';

export type Size = { width: number; height: number };

/** Pages come and go while a reader turns them: what was measured once stays for the run. */
const known = new Map<string, Size>();

/** In pixels. Null until it is known; a video tells its own through `tell`. */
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
