import { useEffect, useRef } from 'react';

/** Whether a screen is still open, for requests and timers that may end after it has closed. */
export function useIsOpen() {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
