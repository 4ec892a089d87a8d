import { useEffect, useState } from 'react';

/** Whether `ms` have passed since `isCounting` became true. Stays true from then on. */
export function useTimeout(ms: number, isCounting = true): boolean {
  const [hasPassed, setPassed] = useState(false);
  useEffect(() => {
    if (!isCounting) return;
    const timer = setTimeout(() => setPassed(true), ms);
    return () => clearTimeout(timer);
  }, [ms, isCounting]);
  return hasPassed;
}
