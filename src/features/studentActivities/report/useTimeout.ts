import { useEffect, useState } from 'react';

/** Whether the time has passed since it began to count. Stays true from then on. */
export function useTimeout(ms: number, isCounting = true): boolean {
  const [hasPassed, setPassed] = useState(false);
  useEffect(() => {
    if (!isCounting) return;
    const timer = setTimeout(() => setPassed(true), ms);
    return () => clearTimeout(timer);
  }, [ms, isCounting]);
  return hasPassed;
}
