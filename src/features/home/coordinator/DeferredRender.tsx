import { type ReactNode, useEffect, useState } from 'react';

/** Draws its children one frame after what stands beside them. */
export function DeferredRender({ children }: { children: ReactNode }) {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const request = requestAnimationFrame(() => setDue(true));
    return () => cancelAnimationFrame(request);
  }, []);
  return isDue && children;
}
